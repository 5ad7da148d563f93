import { addPostImage, bookmarkPost, createPost, likePost, pinPost } from '../api/posts.ts'
import { addComment, findSubject, type Subject } from '../comments.ts'
import { update } from '../database.ts'
import { settings } from '../settings.ts'
import { plantName } from './collections.ts'
import { posts, type Remark } from './community/posts.ts'
import { talks } from './community/talks.ts'
import type { Story } from './story.ts'

export function tellConversations(story: Story): void {
  for (const [index, post] of posts.entries()) tellPost(story, `post ${index}`, post)
  for (const { of, plant, ago, remarks } of talks) {
    tellRemarks(story, 'plant', plantName(of, plant), ago, remarks)
  }
}

function tellPost(story: Story, name: string, post: (typeof posts)[number]) {
  const { by, ago, type, text, language, english, photos = [], plants = [], ad, likes, remarks = [] } = post
  story.tell(by, ago, (user, now) => {
    const input = {
      text_content: withLinks(story, text),
      post_type: type,
      attached_plant_ids: plants.map(plant => story.find(plantName(by, plant))),
      attached_market_ad_id: ad && story.find(ad),
    }
    const id = createPost(user, input, now)
    story.keep(name, id)
    if (post.is_pinned) pinPost(user, id)
    update('posts', id, { views_count: likes * 9 + Math.floor(ago) * 2 })
    if (english) update('posts', id, { source_lang: language, translations: JSON.stringify({ en: english }) })
  })
  for (const photo of photos) {
    story.tell(by, ago, (user, now, picture) => addPostImage(user, story.find(name), picture, now), photo)
  }
  for (const [fan, liked] of story.someOthers(by, likes, ago)) {
    story.tell(fan, liked, (user, now) => likePost(user, story.find(name), now))
  }
  for (const [saver, saved] of story.savers(by, likes / 4, ago, post.is_saved)) {
    story.tell(saver, saved, (user, now) => bookmarkPost(user, story.find(name), now))
  }
  tellRemarks(story, 'post', name, ago, remarks)
}

/** People copy the address of a plant from the app. */
const withLinks = (story: Story, text: string) =>
  text.replace(/\[(.+?)\]/g, (_, plant) => `${settings.publicUrl ?? settings.address}/p/${story.find(plant)}`)

/** People talk one after the other, for three days at most. Who answers means whoever spoke before him. */
function tellRemarks(story: Story, kind: Subject['kind'], subject: string, since: number, remarks: Remark[]) {
  const said = remarks.flatMap(([by, text, ...answers]) => [
    { by, text, isAnswer: false },
    ...answers.map(([by, text]) => ({ by, text, isAnswer: true })),
  ])
  const pause = Math.min(since, 3) / (said.length + 1)
  for (const [index, { by, text, isAnswer }] of said.entries()) {
    story.tell(by, since - pause * (index + 1), (user, now) => {
      const body = {
        text_content: withLinks(story, text),
        parent_id: isAnswer ? story.find(`remark ${index - 1} on ${subject}`) : null,
      }
      const id = addComment(user, findSubject(user, kind, story.find(subject)), body, now)
      story.keep(`remark ${index} on ${subject}`, id)
    })
  }
}
