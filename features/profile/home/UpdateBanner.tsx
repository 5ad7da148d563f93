/*
 * Shows a banner for a new version and, when pressed, asks in a sheet how to get it. The ways on
 * offer come from the addresses in appConfig, and the sheet's answer is used as an index into that
 * same list to find the address to open.
 */
import { useState } from 'react'
import Android from '~icons/material-symbols/android'
import { openExternalUrl } from '../../../platform/links.ts'
import { appConfig } from '../../../services/appConfig.ts'
import { MessageSheet } from '../../../ui/alerts/MessageSheet.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import './updateBanner.css'

/**
 * One of these decorates the corner of the banner.
 */
const plants = ['🪴', '🌿', '🌵', '☘️', '🍀', '🌺', '🌼', '🌸', '🪷']

/** A new version is out. */
export function UpdateBanner() {
  // The function given to useState runs only when the banner is mounted, so the plant doesn't
  // change with each new drawing.
  const [plant] = useState(() => plants[Math.floor(Math.random() * plants.length)])
  return (
    <button
      type="button"
      onClick={() => void offerUpdate()}
      className="update-banner relative h-76 w-306 shrink-0 text-left press"
    >
      <span className="rainbow absolute inset-0 overflow-hidden round-15" />
      <span className="absolute inset-3 flex flex-col justify-center bg-pak_WhiteColor pr-30 pl-32 round-12">
        <span className="truncate font-bold type-15">{textOf('update_banner_title')}</span>
        <span className="mt-4 flex items-center gap-10">
          <span className="line-clamp-2 flex-1 leading-tight font-medium opacity-65 type-12">
            {textOf('update_banner_subtitle_android')}
          </span>
          <span className="pulse-pill shrink-0 rounded-full bg-accent px-12 py-5 font-bold text-on-accent type-12">
            {textOf('update')}
          </span>
        </span>
      </span>
      <span className="badge absolute -top-4 -left-6 grid size-36 place-items-center bg-[#3ddc84] text-white round-10">
        <Android className="size-24" />
      </span>
      <span className="plant absolute -right-2 -bottom-6 type-30">{plant}</span>
    </button>
  )
}

/** From the shop, or as a file. */
async function offerUpdate() {
  const { androidStoreUrl, androidApkUrl } = appConfig
  const ways = [
    { label: 'update_method_btn_store', url: androidStoreUrl },
    { label: 'update_method_btn_apk', url: androidApkUrl },
  ] as const
  // A way without an address isn't offered. The first one left gets the filled button, so the file
  // moves up when there is no shop address.
  const known = ways.filter(({ url }) => url)
  const pressed = await open(MessageSheet, {
    icon: Android,
    iconColor: 'text-[#3ddc84]',
    title: 'update_method_title',
    text: 'update_method_desc',
    buttons: [
      ...known.map(({ label }, index) => ({
        label,
        look: index === 0 ? ('filled' as const) : ('outlined' as const),
      })),
      { label: 'cancel', look: 'plain' },
    ],
  })
  // Buttons and known share their order, with cancel after them: if both ways are there, 0 is the
  // shop, 1 the file and 2 finds nothing. The test against undefined, and not for truth, keeps 0
  // valid.
  const url = pressed !== undefined && known[pressed]?.url
  if (url) void openExternalUrl(url, { trusted: true })
}
