import type { ReactNode } from 'react'
import Leaf from '~icons/material-symbols/eco-rounded'
import Globe from '~icons/material-symbols/public'
import { openLink, readOwnLink } from '../navigation/links.ts'

/** Up to a blank, without the punctuation and the brackets that belong to the sentence around it. */
const linkPattern = /(?:https?:\/\/|www\.)[^\s./()]+\.(?:\([^\s()]*\)|[^\s()])+(?<![.,;:!?…'"»“”])/g

interface CommentLinkedTextProps {
  text: string
  /** Shows a card for each link under the text. */
  cards?: boolean
  className?: string
  linkClassName?: string
}

/** What somebody wrote, with links that open. */
export function CommentLinkedText({
  text,
  cards = false,
  className = 'leading-[1.3] type-14',
  linkClassName = 'font-bold text-link',
}: CommentLinkedTextProps) {
  const links = text.match(linkPattern) ?? []
  return (
    <>
      <p className={`wrap-anywhere whitespace-pre-line ${className}`}>
        {text.split(linkPattern).map((words, index) => (
          <span key={index}>
            {words}
            {links[index] && (
              <Link link={links[index]} className={linkClassName}>
                {links[index]}
              </Link>
            )}
          </span>
        ))}
      </p>
      {cards && links.length > 0 && (
        <div className="mt-8 mb-4 flex [scrollbar-width:none] gap-8 overflow-x-auto">
          {links.map((link, index) => (
            <LinkCard key={index} link={link} />
          ))}
        </div>
      )}
    </>
  )
}

function LinkCard({ link }: { link: string }) {
  const [, host, rest = ''] = /^(?:https?:\/\/)?([^/]*)(.*)/.exec(link)!
  const isOwn = readOwnLink(link) !== undefined
  return (
    <Link
      link={link}
      className="flex h-55 w-180 shrink-0 items-center gap-8 border border-pak_BlackDark01Color/15 bg-pak_GrayLight01Color px-10 press round-14"
    >
      <span
        className={`grid size-32 shrink-0 place-items-center round-10 ${isOwn ? 'bg-pak_GreenStaticColor/15 text-pak_GreenStaticColor' : 'bg-pak_WhiteColor text-pak_BlackDark01Color/45'}`}
      >
        {isOwn ? <Leaf className="size-18" /> : <Globe className="size-18" />}
      </span>
      <span className="min-w-0">
        <span className="block truncate font-extrabold type-12">{isOwn ? 'Frondaria App' : host}</span>
        <span className="block truncate opacity-65 type-10">{rest.length < 2 ? link : rest}</span>
      </span>
    </Link>
  )
}

function Link({ link, className, children }: { link: string; className: string; children: ReactNode }) {
  return (
    <a
      href={link.startsWith('www.') ? `https://${link}` : link}
      onClick={event => {
        event.preventDefault()
        event.stopPropagation()
        void openLink(link)
      }}
      className={className}
    >
      {children}
    </a>
  )
}
