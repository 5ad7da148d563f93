import { createRoot } from 'react-dom/client'
import { PostsFeed } from '../features/feed/PostsFeed.tsx'
import { PostsFeedModel } from '../features/feed/PostsFeedModel.ts'
import { communityPost } from '../model/post.ts'
import { PagedList } from '../services/PagedList.ts'
import { posts } from '../services/posts.ts'
import { PagedListView } from '../ui/lists/PagedListView.tsx'
import { Picture } from '../ui/pictures/Picture.tsx'
import { loadTranslations } from '../ui/texts/texts.ts'
import '../ui/theme.css'

/** Every third one has several photos. */
const all = Array.from({ length: 500 }, (_, id) =>
  communityPost({
    post_id: id + 1,
    text_content:
      'The third leaf has opened, and it is half white. I looked at it for ten minutes and was late.',
    translation_status: 'original_en',
    post_type: 'showcase',
    likes_count: id,
    created_at_unix: 1_700_000_000 - id * 5000,
    author: { pri_user_id: id % 40, username: 'Aiko Tanabe', avatar_url_small: '/small.jpeg' },
    images: Array.from({ length: id % 3 === 0 ? 3 : 1 }, (_, photo) => ({
      image_id: id * 3 + photo,
      photo_url: `/photo.jpeg?${id * 3 + photo}`,
      width: 3,
      height: 4,
    })),
    attached_plants: [{ plant_id: id, name: 'Monstera', variety: 'Albo', photo_url_small: '/small.jpeg' }],
  }),
)
const list = new PagedList(async () => ({ status: 'success', code: 200, data: all }), posts)
const model = new PostsFeedModel()
model.list = list

await loadTranslations('en')
createRoot(document.getElementById('app')!).render(
  location.search === '?cards' ? (
    <PostsFeed model={model} className="" />
  ) : (
    <PagedListView list={list} empty="">
      {post => (
        <article className="h-520">
          <p>{post.text_content}</p>
          <Picture address={post.images[0]!.photo_url} alt="" className="mx-auto h-281 w-211" />
        </article>
      )}
    </PagedListView>
  ),
)
