/*
 * Leads through a new ad one step at a time and hands the published ad to whoever opened the form.
 * The model knows the step, what it still lacks and what has been sent; Fields draws the part that
 * belongs to the step. A stored draft is offered on opening, and going back first walks through
 * the steps before it asks about leaving. The ad joins the user's own list through model.show,
 * after publishing or on leaving.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { MarketAd } from '../../../model/market.ts'
import { adDraft } from '../../../services/drafts.ts'
import { ProgressOverlay } from '../../../ui/alerts/busy.tsx'
import { confirmFormExit, showDraftFoundDialog } from '../../../ui/alerts/draftAlerts.ts'
import { showToast } from '../../../ui/alerts/notice.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { moved } from '../../../ui/lists/useReorder.ts'
import { useBackGuard, type Screen } from '../../../ui/navigation/navigation.ts'
import { FormPage } from '../../../ui/page/FormPage.tsx'
import { StepProgressBar } from '../../../ui/page/StepProgressBar.tsx'
import { formatPrice } from '../../../ui/texts/numbers.ts'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { AdKindFields, AdPlaceFields, AdPriceFields, AdTextFields } from './AdFields.tsx'
import { AdPhotoFields } from './AdPhotoFields.tsx'
import { adFormSteps } from './adFormSteps.ts'
import { NewAdModel, type KnownAd } from './NewAdModel.ts'
import { saveAd } from './saveAd.ts'

/** Writes an ad in five steps, perhaps one of which something is known. Gives the published ad. */
export default observer(function AdFormScreen({ close, ...known }: KnownAd & Screen<MarketAd>) {
  const model = useModel(() => new NewAdModel(known))
  const { step, position, isLastStep, missing, progress } = model
  // An effect may return nothing but a cleanup function, so "void" drops the promise.
  useEffect(() => void offerDraft(model), [model])
  // The order matters, as stepBack itself moves the form. From the third step it goes to the
  // second and the guard answers false. On the first step it does nothing, and then a form without
  // changes may close at once, while one with changes waits for the user's answer.
  useBackGuard(() => !model.stepBack() && (!model.hasChanges || mayLeave(model)))
  const publish = async () => {
    // A failed try keeps the form and its model, which goes on from there at the next press.
    if (!(await saveAd(model))) return
    model.show()
    close(model.ad)
  }
  return (
    <>
      <FormPage
        title="create_ad_title"
        step={step}
        isFirst={position === 0}
        footer={
          <PressableButton
            isEnabled={!missing}
            onDisabledPress={() => missing && showToast(missing)}
            onPress={() => (isLastStep ? publish() : model.stepForward())}
          >
            {textOf(isLastStep ? 'save' : 'next')}
          </PressableButton>
        }
      >
        <StepProgressBar steps={adFormSteps.length} done={position + 1} />
        <Fields model={model} />
      </FormPage>
      {progress && <ProgressOverlay progress={progress.share} caption={progress.caption} />}
    </>
  )
})

/**
 * An observer of its own, so that it follows the facts and photos itself and is drawn again when
 * they change.
 */
const Fields = observer(function Fields({ model }: { model: NewAdModel }) {
  const { photos, sent } = model
  const fields = { ad: model.facts, onChanged: model.change }
  switch (model.step) {
    case 'kind':
      return <AdKindFields {...fields} />
    case 'texts':
      return <AdTextFields {...fields} />
    case 'price':
      return <AdPriceFields {...fields} />
    case 'place':
      return <AdPlaceFields {...fields} />
    case 'photos':
      // The indexes count only the photos still to be sent. With two of five sent, index 0 is the
      // third photo, so one that has arrived can be neither removed nor moved.
      return (
        <AdPhotoFields
          sent={sent}
          photos={photos}
          onAdd={chosen => model.setPhotos([...photos, ...chosen])}
          onRemove={index => model.setPhotos(photos.toSpliced(index, 1))}
          onMove={(from, to) => model.setPhotos(moved(photos, from, to))}
        />
      )
  }
})

/**
 * Finds nothing when the form was opened with a known ad, since such a model is not tied to the
 * stored draft.
 */
async function offerDraft(model: NewAdModel) {
  const draft = await model.findDraft()
  if (!draft) return
  const { title, deal_type, price, currency, location_lat, description } = draft.value.model
  // The question shows what the draft holds. Its photo count adds those already sent to those
  // waiting: two sent and one waiting make 3. Any answer but the two below neither restores nor
  // clears.
  const answer = await showDraftFoundDialog(
    {
      ad_title_field: title,
      ad_type_deal: deal_type && textOf(deal_type === 'buy' ? 'ad_deal_buy' : 'ad_deal_sell'),
      price: price && formatPrice(price, currency),
      location: location_lat === undefined ? undefined : '📍',
      description_title: description,
    },
    draft.photos.length + (draft.value.sent?.length ?? 0),
  )
  if (answer === 'restore') model.restore(draft)
  if (answer === 'discard') await adDraft.clear()
}

async function mayLeave(model: NewAdModel): Promise<boolean> {
  // The model supplies both ways out, keeping the ad as the draft or clearing it. If the user
  // stays, the list of own ads is left alone.
  const isDone = await confirmFormExit(model.keeping)
  // The ad may be there without some of its photos.
  if (isDone) model.show()
  return isDone
}
