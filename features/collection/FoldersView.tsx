import type { ReactNode } from 'react'
import { selectionClick } from '../../platform/haptics.ts'
import { PagedListView } from '../../ui/lists/PagedListView.tsx'
import { open } from '../../ui/navigation/navigation.ts'
import { FolderCard } from './albums/AlbumCard.tsx'
import { underHeader } from './PagedPlantGrid.tsx'
import type { PlantCollectionModel } from './PlantCollectionModel.ts'

interface FoldersViewProps {
  folders: PlantCollectionModel['folders']
  header: ReactNode
  empty: ReactNode
  onRetry(): Promise<unknown>
}

/** The collection by the names of its plants. */
export function FoldersView({ folders, ...view }: FoldersViewProps) {
  const openFolder = (name: string) => {
    selectionClick()
    void open('/folder', { name })
  }
  return (
    <PagedListView {...view} list={folders} tabletColumns={2} gap={2} className={`${underHeader} pb-100`}>
      {folder => <FolderCard group={folder} onPress={() => openFolder(folder.group_name)} />}
    </PagedListView>
  )
}
