import { useState } from 'react'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../tests/render.tsx'
import { PlantSocialBar } from './PlantSocialBar.tsx'

const none = () => {}

test('shows what it is given: a like that is refused leaves no trace', async () => {
  function Bar() {
    const [isLiked, setLiked] = useState(false)
    const [isFrozen, setFrozen] = useState(false)
    return (
      <>
        <PlantSocialBar
          likesCount={isLiked ? 1200 : 5}
          isLiked={isLiked}
          onLikeChanged={value => !isFrozen && setLiked(value)}
          commentsCount={0}
          onComments={none}
          wishesCount={0}
          onWishes={none}
          growersCount={3}
          onGrowers={none}
        />
        <button type="button" onClick={() => setFrozen(true)}>
          Freeze
        </button>
      </>
    )
  }
  await render(<Bar />)
  const likes = page.getByRole('button', { name: /likes/ })
  await expect.element(likes).toHaveTextContent('5')
  await likes.click()
  await expect.element(likes).toHaveTextContent('1.2K')
  await page.getByRole('button', { name: 'Freeze' }).click()
  await likes.click()
  await expect.element(likes).toHaveAttribute('aria-pressed', 'true')
  await expect.element(page.getByRole('button', { name: 'People who grow this plant: 3' })).toBeVisible()
  await expect.element(page.getByRole('button', { name: /wish/ })).not.toBeInTheDocument()
})
