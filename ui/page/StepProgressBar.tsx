import { textOf } from '../texts/texts.ts'

/** How far a form has come: the current step counts as done. */
export function StepProgressBar({ steps, done }: { steps: number; done: number }) {
  return (
    <div
      role="progressbar"
      aria-label={textOf('label_step', { step: done, steps })}
      aria-valuemax={steps}
      aria-valuenow={done}
      className="flex gap-6 px-16"
    >
      {Array.from({ length: steps }, (_, step) => (
        <span
          key={step}
          className="relative h-4 flex-1 rounded-full bg-pak_BlackDark01Color/6 after:absolute after:inset-0 after:rounded-full after:bg-pak_YellowLight05Color after:shadow-[0_2px_6px_rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.35)] after:transition-opacity after:duration-250 after:ease-in-out data-open:after:opacity-0"
          data-open={step >= done || undefined}
        />
      ))}
    </div>
  )
}
