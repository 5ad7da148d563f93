/*
 * Shows the page of today's plant: the card as the header of its comments, so that both scroll
 * together. The plant is looked for first, so a failed reload keeps it on show; then come none
 * chosen today, a failure with a retry, and the spinner before any answer.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { EmptyStateView, RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { Comments } from '../../posts/Comments.tsx'
import { CommentsModel } from '../../posts/CommentsModel.ts'
import { PlantOfTheDayCard, PlantOfTheDayHelp } from './PlantOfTheDayCard.tsx'
import { plantOfTheDay } from './plantOfTheDay.ts'

/** Today's plant over what is said about it. */
export default observer(function PlantOfTheDayScreen() {
  // The card asks as well, but it is mounted only once there is a plant, so the first request has
  // to come from here.
  useEffect(() => void plantOfTheDay.load(), [])
  const { current, failure, isMissing } = plantOfTheDay
  return (
    <CustomAppBar title={textOf('plant_of_the_day')} trailing={<PlantOfTheDayHelp />}>
      <div className="h-full bg-pak_GrayLight01Color pb-(--keyboard)">
        {current ? (
          // At midnight another plant takes its place.
          <PlantAndComments key={current.plant.plant_id} plantId={current.plant.plant_id} />
        ) : isMissing ? (
          <EmptyStateView message="plant_of_the_day_hint" />
        ) : failure ? (
          <RetryPlaceholder onRetry={() => plantOfTheDay.reload()} />
        ) : (
          <ProgressSpinner className="absolute inset-0 m-auto size-24 text-pak_YellowLight05Color" />
        )}
      </div>
    </CustomAppBar>
  )
})

/**
 * The comments belong to one plant id. The key given above remounts this part when the id changes,
 * and with it comes a new model. Pulling down uses reload, which asks even when nothing is due,
 * and ends when both requests have.
 */
function PlantAndComments({ plantId }: { plantId: number }) {
  const comments = useModel(() => new CommentsModel({ plantId }))
  return (
    <Comments
      model={comments}
      header={
        <>
          <PlantOfTheDayCard isOnPage />
          <h2 className="px-side pt-14 pb-8 font-bold type-16">{textOf('comments_title')}</h2>
        </>
      }
      onRefresh={() => Promise.all([plantOfTheDay.reload(), comments.refresh()])}
      className="pt-[calc(var(--inset-top)+56px+var(--spacing)*6)]"
    />
  )
}
