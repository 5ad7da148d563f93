const files = import.meta.glob<string>('../../assets/animations/*.svg', {
  import: 'default',
  query: '?no-inline',
  eager: true,
})

/** One of the drawn animations. The browser stops it when it is out of view. */
export function Animation({ name, className = '' }: { name: string; className?: string }) {
  return (
    <img
      src={files[`../../assets/animations/${name}.svg`]}
      alt=""
      loading="lazy"
      draggable={false}
      className={`pointer-events-none ${className}`}
    />
  )
}
