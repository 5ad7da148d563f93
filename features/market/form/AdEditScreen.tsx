/*
 * Shows all parts of a published ad on one page and saves what was changed. The fields read the
 * model's facts, which are the opened ad with the changes laid over it, and report back only what
 * was touched. Saving runs through saveAd, and an overlay covers the page for as long as the model
 * has progress to tell.
 */
import { observer } from 'mobx-react-lite'
import type { MarketAd } from '../../../model/market.ts'
import { ProgressOverlay } from '../../../ui/alerts/busy.tsx'
import { showNotice, showToast } from '../../../ui/alerts/notice.tsx'
import { useDiscardQuestion } from '../../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import type { Screen } from '../../../ui/navigation/navigation.ts'
import { FormPage } from '../../../ui/page/FormPage.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { AdKindFields, AdPlaceFields, AdPriceFields, AdTextFields } from './AdFields.tsx'
import { AdPhotoFields } from './AdPhotoFields.tsx'
import { ChangedAdModel } from './ChangedAdModel.ts'
import { saveAd } from './saveAd.ts'

/** Changes a published ad. */
export default observer(function AdEditScreen({ ad, close }: { ad: MarketAd } & Screen) {
  // The model has to outlive a failed save. It knows which photos are already deleted or uploaded,
  // so the next press doesn't send those again.
  const model = useModel(() => new ChangedAdModel(ad))
  const { missing, progress, photos } = model
  useDiscardQuestion(model.hasChanges)
  const save = async () => {
    // After a failure the page stays open with everything in it, ready for another try.
    if (!(await saveAd(model))) return
    close()
    showNotice('alert_success_change')
  }
  // The method is handed over without its object, which works because the model binds its methods
  // (autoBind).
  const fields = { ad: model.facts, onChanged: model.change }
  return (
    <>
      <FormPage
        title="edit"
        footer={
          <PressableButton
            isEnabled={!missing}
            onDisabledPress={() => missing && showToast(missing)}
            onPress={save}
          >
            {textOf('save')}
          </PressableButton>
        }
      >
        <AdKindFields {...fields} />
        <AdTextFields {...fields} />
        <AdPriceFields {...fields} />
        <AdPlaceFields {...fields} />
        <AdPhotoFields
          photos={photos}
          onAdd={model.addPhotos}
          onRemove={model.removePhoto}
          onMove={model.movePhoto}
        />
      </FormPage>
      {progress && <ProgressOverlay progress={progress.share} caption={progress.caption} />}
    </>
  )
})
