import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import { selectionClick } from '../../../platform/haptics.ts'
import { albums } from '../../../services/albums.ts'
import { tellFailure } from '../../../ui/alerts/notice.tsx'
import { RoundIconButton } from '../../../ui/buttons/RoundIconButton.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { PullToRefresh } from '../../../ui/lists/PullToRefresh.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { EmptyStateView, RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { underHeader } from '../PagedPlantGrid.tsx'
import { AlbumCard } from './AlbumCard.tsx'
import { AlbumsHeader } from './AlbumsHeader.tsx'
import { createNamedAlbum } from './createNamedAlbum.ts'

/** All albums of the user. */
export default observer(function AlbumsScreen() {
  const { items, state } = albums
  // Also when the user comes back from an album, which may have changed there.
  useEffect(() => void albums.refresh(), [])
  const refresh = async () => {
    await albums.refresh()
    tellFailure(albums.refreshFailure)
  }
  return (
    <>
      <PullToRefresh onRefresh={refresh} className={`${underHeader} pb-40`}>
        {state === 'filled' ? (
          <div className="grid gap-2 tablet:grid-cols-2">
            {items.map(album => (
              <AlbumCard key={album.album_id} album={album} onPress={() => openAlbum(album.album_id)} />
            ))}
          </div>
        ) : state === 'failed' ? (
          <RetryPlaceholder onRetry={() => albums.refresh()} />
        ) : state === 'empty' ? (
          <EmptyStateView message="empty_albums_hint">
            <PressableButton onPress={() => void create()}>{textOf('create_album')}</PressableButton>
          </EmptyStateView>
        ) : (
          <ProgressSpinner className="m-auto size-24" />
        )}
      </PullToRefresh>
      <AlbumsHeader title={textOf('my_albums')}>
        <RoundIconButton icon={Add} label={textOf('create_album')} onPress={create} />
      </AlbumsHeader>
    </>
  )
})

async function create() {
  const album = await createNamedAlbum()
  if (album) openAlbum(album.album_id)
}

function openAlbum(albumId: number) {
  selectionClick()
  void open('/album', { albumId })
}
