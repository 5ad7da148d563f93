/*
 * Shows paged lists, rows to swipe, reordering and placeholders with 400 made-up plants. The lists
 * open as pages of their own and fetch through load, which imitates a slow server and can be made
 * to fail. Whether it fails is one flag of the module, shared by the button that opens a failing
 * list and the switch in the bars of the pages. Removing and reordering change only the list on
 * screen, not the plants behind it.
 */
import { useEffect, useState } from 'react'
import Delete from '~icons/material-symbols/delete-forever-outline-rounded'
import Edit from '~icons/material-symbols/edit-rounded'
import Forum from '~icons/material-symbols/forum-outline-rounded'
import Reply from '~icons/material-symbols/reply-rounded'
import type { Page } from '../../model/page.ts'
import type { ApiResult } from '../../services/network/call.ts'
import { showNotice } from '../alerts/notice.tsx'
import { PressableButton } from '../buttons/PressableButton.tsx'
import { PagedList } from '../../services/PagedList.ts'
import { PagedListView } from '../lists/PagedListView.tsx'
import { SwipeRow } from '../lists/SwipeRow.tsx'
import { moved, useReorder } from '../lists/useReorder.ts'
import { open } from '../navigation/navigation.ts'
import { CustomAppBar } from '../page/CustomAppBar.tsx'
import { EmptyStateView, LockedContentView, UnavailableContentView } from '../page/placeholders.tsx'
import { Picture } from '../pictures/Picture.tsx'
import { Piece } from './KitPage.tsx'
import { useModel } from '../useModel.ts'

/**
 * Also the anchor of this section on the page, so it must stay unique among them.
 */
export const title = 'Lists'

interface Plant {
  id: number
  name: string
  picture: string
}

/**
 * Only the addresses are gathered here, not the images themselves. At least one file must match,
 * or the plants below get no picture.
 */
const pictures = Object.values(
  import.meta.glob<string>('../../lib/Resources/Images/**/*.{jpeg,png}', {
    import: 'default',
    query: '?url',
    eager: true,
  }),
)
const names = ['Monstera deliciosa', 'Ficus lyrata', 'Hoya carnosa', 'Alocasia zebrina', 'Calathea orbifolia']
/**
 * Names and pictures repeat, each at its own length, while the number keeps every name unique. Id
 * 7 takes the third of five names and becomes "Hoya carnosa 8", as ids start at 0 and numbers at
 * 1.
 */
const plants = Array.from({ length: 400 }, (_, id): Plant => ({
  id,
  name: `${names[id % names.length]} ${id + 1}`,
  picture: pictures[id % pictures.length]!,
}))

/**
 * Lives as long as the module, not the page: once set, every list opened later fails too, until
 * the switch is turned off.
 */
let fails = false

const wait = () => new Promise(resolve => setTimeout(resolve, 700))

/**
 * Answers one page of up to 30 plants. Pages count from 1, and one past the end is a success
 * without items.
 */
async function load(page: number): Promise<ApiResult<Page<Plant>>> {
  await wait()
  // Read after the wait, so the switch still decides about a request that is already under way.
  if (fails) return { status: 'error', code: 503 }
  // Page 2 takes places 30 to 59. The last one, page 14, asks for 390 to 419 and gets the ten that
  // are left.
  const items = plants.slice((page - 1) * 30, page * 30)
  // 400 / 30 is 13.3, rounded up to 14 so that the last ten plants have a page too.
  const answer = { items, total_count: plants.length, total_pages: Math.ceil(plants.length / 30) }
  return { status: 'success', code: 200, data: answer }
}

const idOf = (plant: Plant) => plant.id

export default function ListsSection() {
  return (
    <>
      <Piece name="PagedListView: columns and rows; empty; failed">
        <div className="flex flex-col gap-12">
          <PressableButton onPress={() => void open(GridPage)}>400 in two columns</PressableButton>
          <PressableButton onPress={() => void open(RowsPage)}>400 in rows</PressableButton>
          <PressableButton onPress={() => void open(EmptyPage)}>Nothing</PressableButton>
          <PressableButton
            onPress={() => {
              // Has to be set before the page opens: FailSwitch takes its first state from it and
              // then writes that state back.
              fails = true
              void open(GridPage)
            }}
          >
            Nothing comes
          </PressableButton>
        </div>
      </Piece>
      <Piece name="SwipeRow: one side, both sides">
        <div className="flex flex-col gap-8">
          <SwipeRow right={{ icon: Reply, label: 'reply_button', onSwipe: () => showNotice('reply_button') }}>
            <p className="bg-pak_GrayLight01Color p-16 type-15">Swipe to the left to answer</p>
          </SwipeRow>
          <SwipeRow className="round-15" left={edit} right={remove(() => showNotice('delete_swipe'))}>
            <button
              type="button"
              onClick={() => showNotice('Opened')}
              className="block w-full bg-pak_WhiteColor p-24 text-left type-15"
            >
              Swipe either way, or tap
            </button>
          </SwipeRow>
        </div>
      </Piece>
      <Piece name="useReorder: hold and drag, or arrow keys">
        <Photos />
      </Piece>
      <Piece name="Placeholders">
        <div className="flex flex-col gap-24">
          <EmptyStateView message="empty_filter_plants">
            <PressableButton onPress={wait}>Add</PressableButton>
          </EmptyStateView>
          <EmptyStateView
            picture={<Forum className="size-60 opacity-10" />}
            title="no_comments_title"
            message="no_comments_desc"
          />
          <UnavailableContentView title="content_unavailable_title" description="content_unavailable_desc" />
          <LockedContentView title="comments_unavailable" />
        </div>
      </Piece>
    </>
  )
}

/**
 * The same action for every row, so one object is enough. It needs nothing from the row it is used
 * in.
 */
const edit = {
  icon: Edit,
  label: 'edit',
  ground: 'bg-accent text-on-accent',
  onSwipe: () => showNotice('edit'),
} as const

/**
 * A function, unlike the action above, because each row removes something else.
 */
const remove = (onSwipe: () => void) =>
  ({ icon: Delete, label: 'delete_swipe', ground: 'bg-danger text-on-accent', onSwipe }) as const

function GridPage() {
  // The model is made from a function, and idOf tells the list how to know a plant by its id.
  const list = useModel(() => new PagedList(load, idOf))
  return (
    <CustomAppBar title="Two columns" trailing={<FailSwitch />}>
      <PagedListView
        list={list}
        columns={2}
        gap={2}
        end="all_plants_is_download"
        empty={<EmptyStateView message="empty_filter_plants" />}
        header={<p className="px-15 py-12 font-bold type-15">A header that scrolls along</p>}
        className="pt-bar pb-safe"
      >
        {plant => <Tile plant={plant} />}
      </PagedListView>
    </CustomAppBar>
  )
}

function RowsPage() {
  // The swipe below removes a plant from this list by the id that idOf gives. The shared plants
  // keep it, since load hands out slices, which are copies.
  const list = useModel(() => new PagedList(load, idOf))
  return (
    <CustomAppBar title="Rows" trailing={<FailSwitch />}>
      <PagedListView
        list={list}
        end="all_plants_is_download"
        empty={<EmptyStateView message="empty_filter_plants" />}
        className="pt-bar pb-safe"
      >
        {plant => (
          <SwipeRow left={edit} right={remove(() => list.remove(plant.id))}>
            <div className="flex items-center gap-12 border-b border-pak_GrayLight03Color bg-pak_GrayLight01Color px-15 py-8">
              <Picture address={plant.picture} alt="" className="size-56 round-10" />
              <span className="font-semibold type-15">{plant.name}</span>
            </div>
          </SwipeRow>
        )}
      </PagedListView>
    </CustomAppBar>
  )
}

/**
 * The answer comes without a delay and is a bare array, not a page with counts as load gives it.
 * The empty view is therefore all there is to see.
 */
function EmptyPage() {
  // The function runs for the first render only, so later ones keep the same list. An empty array
  // says nothing of its type, hence the explicit Plant.
  const [list] = useState(
    () => new PagedList<Plant>(async () => ({ status: 'success', code: 200, data: [] }), idOf),
  )
  return (
    <CustomAppBar title="Nothing">
      <PagedListView
        list={list}
        empty={<EmptyStateView message="plug_not_found_plant_card_text_version_2" />}
        className="pt-bar pb-safe"
      >
        {plant => <Tile plant={plant} />}
      </PagedListView>
    </CustomAppBar>
  )
}

/**
 * The fixed aspect ratio gives the tile its height before the picture has loaded, so nothing moves
 * when it comes.
 */
const Tile = ({ plant }: { plant: Plant }) => (
  <button
    type="button"
    onClick={() => showNotice(plant.name)}
    className="relative aspect-[0.78] bg-pak_WhiteColor text-left"
  >
    <Picture address={plant.picture} alt="" className="size-full" />
    <span className="absolute inset-x-0 bottom-0 bg-black/40 p-8 font-bold text-white type-14">
      {plant.name}
    </span>
  </button>
)

/**
 * Ties a check box to the flag that load reads. Turning it changes the answers still to come;
 * plants already loaded stay.
 */
function FailSwitch() {
  // Starts from the flag, so that a page opened to fail shows the box checked.
  const [isOn, setOn] = useState(fails)
  useEffect(() => {
    // Also runs once when the switch appears, where it writes back what was just read. Nothing
    // resets it when the page closes.
    fails = isOn
  }, [isOn])
  return (
    <label className="flex items-center gap-4 font-semibold type-12">
      <input type="checkbox" checked={isOn} onChange={event => setOn(event.target.checked)} />
      Fail
    </label>
  )
}

/**
 * Reordering works on places in the array, while the key and the number shown come from the
 * photo's id. So the number moves along with its photo and shows the new order.
 */
function Photos() {
  // Seven in three columns leave one alone in the last row, so dragging into an unfilled row can
  // be tried.
  const [photos, setPhotos] = useState(plants.slice(0, 7))
  // Only the owner changes the order: the hook reports two places, and the new array brings the
  // photos to them. Called with a place, reorder gives the props for the item there.
  const reorder = useReorder((from, to) => setPhotos(moved(photos, from, to)))
  return (
    <ul className="grid grid-cols-3 gap-2">
      {photos.map((photo, place) => (
        <li key={photo.id} aria-label={photo.name} {...reorder(place)} className="relative aspect-square">
          <Picture address={photo.picture} alt="" className="size-full bg-pak_WhiteColor round-10" />
          <span className="absolute bottom-6 left-6 rounded-full bg-pak_YellowLight05Color px-8 font-bold text-pak_BlackDarkStatic01Color type-13">
            {photo.id + 1}
          </span>
        </li>
      ))}
    </ul>
  )
}
