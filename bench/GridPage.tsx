import { createRoot } from 'react-dom/client'
import { PagedPlantGrid } from '../features/collection/PagedPlantGrid.tsx'
import type { KeptPlant } from '../model/plant.ts'
import { PagedList } from '../services/PagedList.ts'
import { PagedListView } from '../ui/lists/PagedListView.tsx'
import { Picture } from '../ui/pictures/Picture.tsx'
import '../ui/theme.css'

const plants = Array.from({ length: 5000 }, (_, id): KeptPlant => {
  const photo = { photo_id: id, photo_url_small: `/plant.jpeg?${id}` }
  return { plant_id: id, name: `Monstera ${id + 1}`, variety: 'Thai Constellation', photos: [photo] }
})
const list = new PagedList(
  async () => ({ status: 'success', code: 200, data: plants }),
  plant => plant.plant_id,
)

createRoot(document.getElementById('app')!).render(
  location.search === '?collection' ? (
    <PagedPlantGrid list={list} empty="" />
  ) : (
    <PagedListView list={list} columns={2} gap={2} empty="">
      {plant => (
        <div data-tile className="relative aspect-[0.78]">
          <Picture address={plant.photos![0]!.photo_url_small} alt="" className="size-full" />
          <p className="absolute inset-x-0 bottom-0 bg-black/40 p-8 font-bold text-white type-14">
            {plant.name}
          </p>
        </div>
      )}
    </PagedListView>
  ),
)
