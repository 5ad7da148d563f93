/*
 * Draws a post the way the feed shows it and lets its parts be changed in place: a post held by a
 * PostCreateModel through PostForm, a published one through PostTextForm. In the first, changes go
 * to the model, and the observers that read it draw themselves anew; in the second the caller
 * keeps text and photos, gets new values through callbacks and has to pass them back in. Both send
 * a pressed photo through openPhoto, which gives a Blob when something was edited and undefined
 * when there is nothing to change. Once the model says isPublished, type, plants and ad are fixed,
 * while the text stays open.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import AddPhoto from '~icons/material-symbols/add-photo-alternate-outline-rounded'
import Cancel from '~icons/material-symbols/cancel-rounded'
import Library from '~icons/material-symbols/photo-library-outline-rounded'
import Flower from '~icons/material-symbols/local-florist-outline-rounded'
import Tag from '~icons/material-symbols/sell-outline-rounded'
import { postTypes, type CommunityPost, type PostImage } from '../../model/post.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { appConfig } from '../../services/appConfig.ts'
import { currentUser } from '../../services/currentUser.ts'
import { showAddPhotoSheet } from '../../ui/alerts/choosePhotos.ts'
import { showNotice } from '../../ui/alerts/notice.tsx'
import { TextArea } from '../../ui/fields/AppTextField.tsx'
import { leaveField } from '../../ui/fields/leaveField.ts'
import type { Icon } from '../../ui/icon.ts'
import { useReorder } from '../../ui/lists/useReorder.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { HintCard } from '../../ui/page/HintCard.tsx'
import { closeHint } from '../../ui/page/hints.ts'
import { labelled, type TextKey, textOf } from '../../ui/texts/texts.ts'
import { adOf, plantsOf } from '../feed/post/attachments.ts'
import { AttachedAdBox, AttachedPlantRow } from '../feed/post/PostAttachments.tsx'
import { PostHeader, PostTypeLabel } from '../feed/post/PostHeader.tsx'
import { addressesOf, keepTile, PostPhotoCarousel } from '../feed/post/PostPhotoCarousel.tsx'
import { postTypeMarks } from '../feed/post/postTypes.ts'
import { editPhoto } from '../photo/editPhoto.ts'
import { originOf, publishedOrigin } from '../photo/keptEdits.ts'
import type { PostCreateModel } from './PostCreateModel.ts'

/** A new post as it will look, with all that can be put into it. */
export const PostForm = observer(function PostForm({ model }: { model: PostCreateModel }) {
  const { isPublished, photos, photosLeft, attachedPlants, attachedAd } = model
  // The limit given to the sheet is the one from the last drawing. After the photos are added it
  // has to be read from the model again, because the photosLeft taken apart above still holds the
  // old number.
  const addPhotos = async () => {
    const chosen = await showAddPhotoSheet(photosLeft)
    if (chosen.length === 0) return
    model.addPhotos(chosen)
    if (model.photosLeft === 0) showNotice('post_photo_limit_title', 'done', { icon: Library })
  }
  const pressPhoto = async (index: number, name: string) => {
    // Taken before the wait, and handed to the model as the photo itself rather than as an index,
    // so a change of order in the meantime can't put the edit in the wrong place.
    const photo = photos[index]!
    const edited = await openPhoto(photos, index, name)
    if (edited && photo instanceof Blob) model.replacePhoto(photo, edited)
  }
  const attachPlants = async () => {
    const max = appConfig.maxPlantsPerPost
    // Plants without an id drop out of the list here, as flatMap flattens the empty array away:
    // ids 7, undefined and 9 become [7, 9].
    const chosen = await open('/attachPlants', {
      max,
      chosen: attachedPlants.flatMap(plant => plant.plant_id ?? []),
    })
    // An empty list is truthy too, so choosing no plant at all clears them, whereas an undefined
    // answer leaves the attached ones as they were.
    if (chosen) model.setAttachedPlants(chosen)
  }
  const attachAd = async () => {
    const chosen = await open('/attachAd', { chosen: attachedAd?.ad_id })
    if (chosen) model.setAttachedAd(chosen)
  }
  // Plants and an ad exclude each other, and the buttons at the bottom keep to that: an ad hides
  // both attach buttons, and a single plant already hides the one for the ad. The plant button
  // stays until maxPlantsPerPost is reached. To get from one kind to the other, the user first
  // removes what is attached.
  return (
    <div className="flex flex-col gap-12">
      <div className="px-side">
        <PostHeader author={currentUser.profile}>
          {isPublished ? <PostTypeLabel type={model.postType} /> : <TypeChoice model={model} />}
        </PostHeader>
      </div>
      <Text model={model} />
      {photos.length > 1 && <HintCard type="postEditPhoto" className="mx-15" />}
      <PostPhotoCarousel
        photos={photos}
        onPress={pressPhoto}
        onRemove={index => model.removePhoto(index)}
        onReorder={(from, to) => model.movePhoto(from, to)}
      />
      <AttachedPlants model={model} onPress={attachPlants} />
      {attachedAd && (
        <div className="px-side">
          <AttachedAdBox
            ad={attachedAd}
            onPress={isPublished ? undefined : attachAd}
            trailing={
              !isPublished && (
                <RemoveButton name={attachedAd.title} onPress={() => model.setAttachedAd(undefined)} />
              )
            }
          />
        </div>
      )}
      <div className="flex flex-wrap gap-8 px-side">
        {photosLeft > 0 && <AddButton icon={AddPhoto} label="post_add_photo" onPress={addPhotos} />}
        {!isPublished && !attachedAd && attachedPlants.length < appConfig.maxPlantsPerPost && (
          <AddButton icon={Flower} label="post_attach_plant" onPress={attachPlants} />
        )}
        {!isPublished && !attachedAd && attachedPlants.length === 0 && (
          <AddButton icon={Tag} label="post_attach_ad" onPress={attachAd} />
        )}
      </div>
    </div>
  )
})

/** Lets a photo be edited, and gives the new one. One that was published as it came is only shown. */
async function openPhoto(
  photos: readonly (PostImage | Blob)[],
  index: number,
  name: string,
): Promise<Blob | undefined> {
  // The index has to lie within photos, as nothing here checks it.
  const photo = photos[index]!
  leaveField()
  // A Blob without a kept origin becomes its own origin, so a photo not yet published can be
  // edited in any case. For a published one there is an origin only if publishedOrigin finds it by
  // the image id.
  const origin =
    photo instanceof Blob ? ((await originOf(photo)) ?? { photo }) : await publishedOrigin(photo.image_id)
  if (origin) {
    void closeHint('postEditPhoto')
    const edited = await editPhoto(origin, name)
    // Happens before the new photo is returned, and so before a caller puts it into its list.
    if (edited) keepTile(photo, edited)
    return edited
  }
  // The viewer gets published images alone, so the index must be counted again among those. With
  // [Blob, A, B] and B pressed, index 2 turns into 1 in [A, B]. The cast below holds because a
  // Blob has an origin and never comes this far.
  const published = photos.filter((one): one is PostImage => !(one instanceof Blob))
  await open('/photoViewer', {
    photos: published.map(addressesOf),
    index: published.indexOf(photo as PostImage),
  })
  return undefined
}

/** A published post: its text can change, and what was done to its photos on this device. */
export function PostTextForm({
  post,
  text,
  photos,
  onChanged,
  onPhotosChanged,
}: {
  /**
   * Gives author, type, plants and ad. Text and photos are drawn from the two props below and not
   * from the post, so that changes not yet saved are seen.
   */
  post: CommunityPost
  text: string
  photos: readonly (PostImage | Blob)[]
  onChanged(text: string): void
  onPhotosChanged(photos: readonly (PostImage | Blob)[]): void
}) {
  // Plants and ad are shown without handlers or remove buttons, and the carousel gets neither
  // onRemove nor onReorder: number and order of the photos stay as published.
  const ad = adOf(post)
  return (
    <div className="flex flex-col gap-12">
      <div className="px-side">
        <PostHeader author={post.author}>
          <PostTypeLabel type={post.post_type} />
        </PostHeader>
      </div>
      <PostTextField text={text} onChanged={onChanged} />
      <PostPhotoCarousel
        photos={photos}
        onPress={async (index, name) => {
          // The array method with() makes a copy, so the caller's list isn't changed under it and
          // the new one can be told apart by reference.
          const edited = await openPhoto(photos, index, name)
          if (edited) onPhotosChanged(photos.with(index, edited))
        }}
      />
      <div className="px-side">
        {plantsOf(post).map((plant, index) => (
          <AttachedPlantRow key={plant.plant_id ?? index} plant={plant} />
        ))}
        {ad && <AttachedAdBox ad={ad} />}
      </div>
    </div>
  )
}

/** While one types, only this is drawn anew. */
const Text = observer(function Text({ model }: { model: PostCreateModel }) {
  // PostForm itself must not read model.text, or each letter would draw the whole form again,
  // carousel included.
  return <PostTextField text={model.text} onChanged={text => model.setText(text)} />
})

/**
 * The count is of the text as typed, in UTF-16 units, so many an emoji counts as two. Spaces at
 * the ends count as well, though createPost and patchPost trim them: "  rose " shows 7 and sends 4
 * characters.
 */
const PostTextField = ({ text, onChanged }: { text: string; onChanged(text: string): void }) => (
  <div className="px-side">
    <div className="border border-pak_BlackDark01Color/10 bg-pak_WhiteColor round-12">
      <TextArea
        value={text}
        onChanged={onChanged}
        maxLength={appConfig.maxPostTextLength}
        hint="post_text_hint"
        className="min-h-140 px-14 py-12 leading-[1.4] font-medium type-16"
      />
    </div>
    <p className="mt-4 text-right tabular-nums opacity-65 type-12">
      {text.length}/{appConfig.maxPostTextLength}
    </p>
  </div>
)

const TypeChoice = observer(function TypeChoice({ model }: { model: PostCreateModel }) {
  return (
    <div className="-my-4 flex flex-wrap gap-x-5">
      {postTypes.map(type => {
        // Renamed with a capital, since JSX takes a lower-case name for an HTML element.
        const { title, icon: Icon } = postTypeMarks[type]
        const isChosen = type === model.postType
        return (
          <button
            key={type}
            type="button"
            aria-pressed={isChosen}
            onClick={() => {
              // One type is chosen at a time and can't be unchosen; pressing it again gives
              // neither a haptic tick nor a change in the model.
              if (isChosen) return
              selectionClick()
              model.choosePostType(type)
            }}
            // As high as a finger, though it looks smaller.
            className="py-8 press"
          >
            <span
              className={`flex h-28 items-center gap-4 rounded-full border px-9 font-bold transition-colors duration-160 ease-out type-12 ${isChosen ? 'border-pak_YellowLight05Color/70 bg-pak_YellowLight05Color/16' : 'border-pak_BlackDark01Color/10 bg-pak_BlackDark01Color/5 text-pak_BlackDark01Color/70'}`}
            >
              <Icon className={`size-13 ${isChosen ? 'text-pak_YellowLight05Color' : ''}`} />
              {textOf(title)}
            </span>
          </button>
        )
      })}
    </div>
  )
})

const AttachedPlants = observer(function AttachedPlants({
  model,
  onPress,
}: {
  model: PostCreateModel
  onPress(): unknown
}) {
  const { attachedPlants: plants, isPublished } = model
  // This hook must stay above the early return: React needs the same hooks in each drawing, also
  // when the last plant goes. With one plant there is nothing to sort, so dragging starts at two.
  const reorder = useReorder((from, to) => model.moveAttachedPlant(from, to), {
    isEnabled: !isPublished && plants.length > 1,
  })
  if (plants.length === 0) return null
  // Removing compares the plant objects and not their ids, so that one without an id can be taken
  // out too. Such a plant has its index as key.
  return (
    <ul className="px-side">
      {plants.map((plant, index) => (
        <li
          key={plant.plant_id ?? index}
          {...reorder(index)}
          className="bg-pak_GrayLight01Color ring-over round-8 select-none"
        >
          <AttachedPlantRow
            plant={plant}
            onPress={isPublished ? undefined : onPress}
            trailing={
              !isPublished && (
                <RemoveButton
                  name={plant.name}
                  onPress={() => model.setAttachedPlants(plants.filter(other => other !== plant))}
                />
              )
            }
          />
        </li>
      ))}
    </ul>
  )
})

/**
 * The button is 44 wide around an icon of 20, which leaves (44 - 20) / 2 = 12 on each side. The
 * negative margin of 12 takes that back, so the icon and not its empty border ends at the edge of
 * the row.
 */
const RemoveButton = ({ name = '', onPress }: { name: string | undefined; onPress(): void }): ReactNode => (
  <button
    type="button"
    aria-label={labelled(textOf('delete'), name)}
    onClick={onPress}
    className="-mr-12 grid size-44 shrink-0 place-items-center press"
  >
    <Cancel className="size-20 opacity-35" />
  </button>
)

/**
 * Takes async handlers as well as plain ones; the promise is dropped, as a click handler has no
 * use for it.
 */
const AddButton = ({ icon: Icon, label, onPress }: { icon: Icon; label: TextKey; onPress(): unknown }) => (
  <button
    type="button"
    onClick={() => void onPress()}
    className="flex min-h-44 items-center gap-8 rounded-full bg-pak_BlackDark01Color/6 px-16 font-bold text-pak_BlackDark01Color/70 press type-14"
  >
    <Icon className="size-20" />
    {textOf(label)}
  </button>
)
