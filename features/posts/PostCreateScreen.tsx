/*
 * Writes a new post or edits a published one, with a shared frame and shared failure messages. A
 * new post lives in a PostCreateModel that can be left as a draft and taken up again; an edit
 * lives in the component's own state. Either way the page closes with the post as its result once
 * the backend has accepted everything, and stays open with its content after a failure.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState, type ReactNode } from 'react'
import Library from '~icons/material-symbols/photo-library-outline-rounded'
import type { AttachedAd, AttachedPlant, CommunityPost, PostImage } from '../../model/post.ts'
import { currentUser } from '../../services/currentUser.ts'
import { postDraft } from '../../services/drafts.ts'
import type { ApiFailure } from '../../services/network/call.ts'
import { getPost, posts } from '../../services/posts.ts'
import { showBusy } from '../../ui/alerts/busy.tsx'
import { confirmFormExit, showDraftFoundDialog } from '../../ui/alerts/draftAlerts.ts'
import { showNotice, tellFailure } from '../../ui/alerts/notice.tsx'
import { useDiscardQuestion } from '../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../ui/buttons/PressableButton.tsx'
import { leaveField } from '../../ui/fields/leaveField.ts'
import { useBackGuard, type Screen } from '../../ui/navigation/navigation.ts'
import { showDailyPostLimitAlert, showMakeProfilePublicSnack } from '../../ui/navigation/postCreate.ts'
import { CloseButton, CustomAppBar } from '../../ui/page/CustomAppBar.tsx'
import { PageFooter } from '../../ui/page/PageFooter.tsx'
import { limitText } from '../../ui/texts/limitText.ts'
import { textOf, type TextKey } from '../../ui/texts/texts.ts'
import { useModel } from '../../ui/useModel.ts'
import { postTypeMarks } from '../feed/post/postTypes.ts'
import { publishOrigin } from '../photo/keptEdits.ts'
import { patchPost, replacePostImage } from './api.ts'
import { PostCreateModel } from './PostCreateModel.ts'
import { PostForm, PostTextForm } from './PostForm.tsx'

interface PostCreateScreenProps extends Screen<CommunityPost> {
  /** A published post. */
  post?: CommunityPost
  /** What a new one is about. */
  plant?: AttachedPlant
  ad?: AttachedAd
}

/** Writes a post, or changes one. */
export default function PostCreateScreen({ post, close, ...about }: PostCreateScreenProps) {
  // With a post, plant and ad are ignored.
  return post ? <PostEditor post={post} close={close} /> : <NewPost {...about} close={close} />
}

const NewPost = observer(function NewPost({ close, ...about }: Omit<PostCreateScreenProps, 'post'>) {
  const model = useModel(() => new PostCreateModel(about))
  // Looks for a draft once the form is on screen. The void keeps the promise from React, which
  // takes an effect's return value for its cleanup.
  useEffect(() => void offerDraft(model), [model])
  useBackGuard(() => mayLeave(model))
  const publish = async () => {
    leaveField()
    // After a failure the form stays, and pressing the button again calls submit on the same
    // model, which goes on where it stopped.
    const failure = await showBusy(model.submit())
    if (failure) return tellPublishFailure(failure)
    // Without a failure the post is there, since the model has taken it from an answer.
    show(model.post!)
    close(model.post)
    showNotice('post_published')
  }
  return (
    <Form title="post_create_title" button="post_publish" isComplete={model.canPublish} onSend={publish}>
      <PostForm model={model} />
    </Form>
  )
})

function PostEditor({ post, close }: { post: CommunityPost } & Screen<CommunityPost>) {
  // A post may come without text; the empty string lets the comparisons below work on it too.
  const { text_content = '' } = post
  const [text, setText] = useState(text_content)
  /** Those that were edited stand in the place of the published ones. */
  const [photos, setPhotos] = useState<readonly (PostImage | Blob)[]>(post.images)
  // The photos start as the very array of the post, so comparing the references is enough to see
  // whether they were replaced. Blanks at the ends of the text don't count as a change.
  useDiscardQuestion(text.trim() !== text_content.trim() || photos !== post.images)
  const send = async () => {
    // Photos go one after another and before the text. The first failure ends the loop: with
    // photos 0 and 2 edited and 2 refused, 0 is already replaced, the text isn't sent, and the
    // next try sends both again.
    for (const [index, photo] of photos.entries()) {
      if (!(photo instanceof Blob)) continue
      // Relies on the form keeping number and order of the photos: the index is what links an
      // edited one to the image it replaces.
      const { image_id } = post.images[index]! as Required<PostImage>
      const result = await replacePostImage(post.post_id, image_id, photo)
      if (result.status !== 'success') return result
      // Waits for the success, as a refused photo has replaced nothing.
      await publishOrigin(photo, image_id)
    }
    // What wasn't touched here may have been changed on another device.
    return text.trim() === text_content.trim() ? getPost(post.post_id) : patchPost(post.post_id, text)
  }
  const save = async () => {
    leaveField()
    const result = await showBusy(send())
    // The post is gone at the backend, so it leaves the lists here as well. The page stays open
    // and the failure is told below.
    if (result.status === 'notFound') posts.hide(post.post_id)
    if (result.status !== 'success') return tellPublishFailure(result)
    // Keeps the backend's answer rather than the local text, as it may hold changes made
    // elsewhere.
    posts.keep([result.data])
    close(result.data)
  }
  return (
    <Form title="post_edit_title" button="post_save" isComplete={text.trim() !== ''} onSend={save}>
      <PostTextForm post={post} text={text} photos={photos} onChanged={setText} onPhotosChanged={setPhotos} />
    </Form>
  )
}

/** As much of a text as shows in a row. */
const beginningOf = (text: string) => (limitText(text, 80) === text ? text : `${limitText(text, 80)}…`)

interface FormProps {
  title: TextKey
  button: TextKey
  /**
   * While false, the button is disabled; both users of the form ask for a text that isn't blank.
   */
  isComplete: boolean
  onSend(): unknown
  children: ReactNode
}

/**
 * The space below the content grows with the keyboard and leaves room for the footer, so the last
 * field can be scrolled clear of both.
 */
const Form = ({ title, button, isComplete, onSend, children }: FormProps) => (
  <CustomAppBar title={textOf(title)} leading={<CloseButton />}>
    <div className="absolute inset-0 scroll-pb-[calc(var(--keyboard,0px)+var(--spacing)*110)] overflow-y-auto pt-bar">
      <div className="pt-10 pb-[calc(var(--keyboard,0px)+var(--spacing)*120)]">{children}</div>
    </div>
    <PageFooter>
      <PressableButton isEnabled={isComplete} onPress={onSend}>
        {textOf(button)}
      </PressableButton>
    </PageFooter>
  </CustomAppBar>
)

/**
 * Any answer other than 'restore' and 'discard' changes nothing: the draft stays and the form is
 * as it was. A draft not worth keeping comes back as undefined and raises no question.
 */
async function offerDraft(model: PostCreateModel) {
  const draft = await model.findDraft()
  if (!draft) return
  const { text, post_type } = draft.value.model
  // Counts photos still waiting and those already sent: two waiting and one sent are shown as 3.
  const answer = await showDraftFoundDialog(
    { post_text_hint: beginningOf(text.trim()), post_select_topic: textOf(postTypeMarks[post_type].title) },
    draft.photos.length + (draft.value.sent?.length ?? 0),
  )
  if (answer === 'restore') model.restore(draft)
  if (answer === 'discard') await postDraft.clear()
}

async function mayLeave(model: PostCreateModel): Promise<boolean> {
  // Three cases: content worth keeping asks the user; changes that came to nothing, such as a text
  // typed and erased, clear the draft without a question; an untouched form may be left at once.
  const isDone = model.hasContent
    ? await confirmFormExit(postDraft)
    : !model.hasChanges || (await postDraft.clear())
  // The post may be there without some of its photos.
  if (isDone && model.post) show(model.post)
  return isDone
}

/** It comes first wherever it belongs. */
function show(post: CommunityPost) {
  // Runs after a complete publish and also when the user leaves a post that lacks photos, so it
  // must not assume that all of them arrived.
  posts.publish(post)
  // How many there are, and how many more may be written today.
  void currentUser.refresh()
}

/**
 * The order matters: refusals with a message of their own come first, then words from the backend,
 * and the table takes the rest. Used for new posts and for edits.
 */
function tellPublishFailure({ status, code, detail }: ApiFailure) {
  if (status === 'postLimitReached') return void showDailyPostLimitAlert()
  if (status === 'profileMustBePublic') return showMakeProfilePublicSnack()
  if (status === 'maxPhotosReached') return showNotice('post_photo_limit_title', 'done', { icon: Library })
  // What the backend says in words is meant for people.
  if (status === 'error' && code === 400 && typeof detail === 'string') return showNotice(detail, 'error')
  tellFailure(
    { status },
    {
      error: 'post_publish_failed',
      notFound: 'post_unavailable',
      plantUnavailable: 'post_attach_plant_not_owned',
      adUnavailable: 'ad_gone_full_text',
      invalidFile: 'wish_photo_invalid',
      fileTooLarge: 'wish_photo_too_large',
    },
  )
}
