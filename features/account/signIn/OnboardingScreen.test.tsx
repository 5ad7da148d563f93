/*
 * Renders the introduction in a real browser once for each language and checks that no bubble with
 * text sticks out to the left or right of its page.
 */
import { lazy } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../../tests/render.tsx'
import { languages, loadTranslations } from '../../../ui/texts/texts.ts'

test.each(languages)('nothing that is said in the introduction leaves its page in %s', async language => {
  // The texts are loaded before the screen is imported, so it never renders without them.
  const Introduction = lazy(async () => {
    await loadTranslations(language)
    return import('./OnboardingScreen.tsx')
  })
  await render(<Introduction />)
  await expect.element(page.getByText('Frondaria')).toBeInTheDocument()
  // Drift and entrance would make the measured places depend on the moment.
  for (const movement of document.getAnimations()) movement.cancel()
  const cutOff = [...document.querySelectorAll('.onboarding-page')].flatMap(introduction => {
    const { left, right } = introduction.getBoundingClientRect()
    return [...introduction.querySelectorAll('.float')]
      .filter(bubble => {
        // A range measures what the bubble contains, as drawn after leaning and scaling, rather
        // than the box of the wrapper.
        const place = document.createRange()
        place.selectNodeContents(bubble)
        const { left: start, right: end } = place.getBoundingClientRect()
        // The photo has no text and is left out. The texts are collected so that a failure names
        // the bubbles concerned.
        return bubble.textContent && (start < left || end > right)
      })
      .map(bubble => bubble.textContent)
  })
  expect(cutOff).toEqual([])
})
