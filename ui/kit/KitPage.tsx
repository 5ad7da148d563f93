/*
 * Gathers all sections of the kit on one scrolling page, with links to them at the top. The
 * sections are found by file name when the module loads, and each is drawn inside the stack, with
 * notices and banners beside it. Loading also fills in a support address if the build has none.
 */
import type { ComponentType, ReactNode } from 'react'
import { build } from '../../services/build.ts'
import { Banners } from '../alerts/banner.tsx'
import { Notices } from '../alerts/notice.tsx'
import { Stack } from '../navigation/Stack.tsx'

/**
 * What a section's module must export. The title is heading, key and anchor at once, so it has to
 * be unique.
 */
interface Section {
  default: ComponentType
  title: string
}

/**
 * A new file whose name ends in Section.tsx appears without being listed. The sections import
 * Piece back from here, but use it only while rendering, when both sides have loaded.
 */
const sections = Object.values(import.meta.glob<Section>('./*Section.tsx', { eager: true }))

// So that the ways to support are seen too.
build.supportChannelUrl ??= 'https://example.org'

/** Every piece of the kit in its states, with its real behaviour. It follows the theme of the system. */
export function KitPage() {
  return (
    <>
      <Stack>
        <main className="absolute inset-0 overflow-y-auto px-15 py-20">
          <h1 className="font-oswald font-bold type-28">The kit</h1>
          <nav className="my-16 flex flex-wrap gap-8">
            {sections.map(({ title }) => (
              <a
                key={title}
                href={`#${title}`}
                className="rounded-full bg-pak_WhiteColor px-14 py-8 font-bold type-14"
              >
                {title}
              </a>
            ))}
          </nav>
          {sections.map(({ title, default: Content }) => (
            <section
              key={title}
              id={title}
              aria-label={title}
              className="border-t border-pak_GrayLight03Color py-20"
            >
              <h2 className="mb-16 font-oswald font-bold type-22">{title}</h2>
              <Content />
            </section>
          ))}
        </main>
      </Stack>
      <Notices />
      <Banners />
    </>
  )
}

/** One piece with its name. */
export function Piece({ name, children }: { name: string; children: ReactNode }) {
  return (
    <div className="mb-20">
      <h3 className="mb-8 font-semibold text-pak_BlackDark01Color/65 type-13">{name}</h3>
      {children}
    </div>
  )
}
