import { useCallback } from 'react'

/** A file that was just picked. It takes room in memory only as long as it is shown. */
export function PickedPhoto({ photo }: { photo: Blob }) {
  const show = useCallback(
    (image: HTMLImageElement) => {
      const source = URL.createObjectURL(photo)
      image.src = source
      return () => URL.revokeObjectURL(source)
    },
    [photo],
  )
  return <img ref={show} alt="" draggable={false} className="size-full object-cover" />
}
