import { useState } from 'react'
import Arrow from '~icons/material-symbols/arrow-upward-rounded'
import photo from '../../lib/Resources/Images/JPEG/my_plant1.jpeg'
import { Piece } from './KitPage.tsx'

export const title = 'Texts and pictures'

export default function TextsAndPicturesSection() {
  return (
    <>
      <Piece name="Grounds and movements">
        <Looks />
      </Piece>
    </>
  )
}

function Looks() {
  const [hour, setHour] = useState(9)
  return (
    <div className="flex flex-col gap-16">
      <div className="p-16 card">
        <p className="font-bold type-15">card</p>
        <div className="my-12 dashed" />
        <div className="skeleton" />
        <input
          type="range"
          aria-label="Hour"
          max={23}
          value={hour}
          onChange={event => setHour(event.target.valueAsNumber)}
          style={{ '--filled': hour / 23 }}
          className="mt-12 text-pak_YellowLight05Color range"
        />
      </div>
      <div className="relative h-200 overflow-hidden round-20">
        <img src={photo} alt="" className="size-full object-cover slow-zoom" />
        <div className="top-fade" />
        <span className="absolute top-100 left-12 rounded-full px-16 py-10 font-bold glass type-14">
          glass
        </span>
      </div>
      <div className="flex items-center justify-around">
        <Arrow className="size-35 text-pak_YellowLight05Color bob" />
        <span className="grid size-56 place-items-center text-pak_BlueLight05Color halo">
          <span className="size-18 rounded-full border-3 border-white bg-current shadow-md" />
        </span>
        <span className="rounded-full bg-pak_WhiteColor px-12 py-8 type-13 float">float</span>
        <span className="rounded-full bg-pak_WhiteColor px-12 py-8 type-13 rise">rise</span>
      </div>
    </div>
  )
}
