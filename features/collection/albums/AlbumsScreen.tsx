import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import Add from '~icons/material-symbols/add-rounded'
import { selectionClick } from '../../../platform/haptics.ts'
import { albums } from '../../../services/albums.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { RoundIconButton } from '../../../ui/buttons/RoundIconButton.tsx'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { PullToRefresh } from '../../../ui/lists/PullToRefresh.tsx'
import { open } from '../../../ui/navigation/navigation.ts'
import { EmptyStateView, RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { refreshAlbums } from '../api.ts'
import { underHeader } from '../PagedPlantGrid.tsx'
import { AlbumCard } from './AlbumCard.tsx'
import { AlbumsHeader } from './AlbumsHeader.tsx'
import { createNamedAlbum } from './createNamedAlbum.ts'

/** All albums of the user. */
export default observer(function AlbumsScreen() {
  const [outcome, setOutcome] = useState<'loaded' | 'failed'>()
  const load = useCallback(async () => {
    const { status } = await refreshAlbums()
    setOutcome(status === 'success' ? 'loaded' : 'failed')
    return status
  }, [])
  // Also when the user comes back from an album, which may have changed there.
  useEffect(() => void load(), [load])
  const refresh = async () => {
    const status = await load()
    if (status !== 'success' && albums.list.length > 0) showNotice('alert_error')
  }
  return (
    <>
      <PullToRefresh onRefresh={refresh} className={`${underHeader} pb-40`}>
        {albums.list.length > 0 ? (
          <div className="grid gap-2 tablet:grid-cols-2">
            {albums.list.map(album => (
              <AlbumCard key={album.album_id} album={album} onPress={() => openAlbum(album.album_id)} />
            ))}
          </div>
        ) : outcome === 'failed' ? (
          <RetryPlaceholder onRetry={load} />
        ) : outcome === 'loaded' ? (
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
