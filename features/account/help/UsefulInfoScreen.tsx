import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { textOf, type TextKey } from '../../../ui/texts/texts.ts'

/** Which data of a plant the guests of a public profile can see. */
export default function UsefulInfoScreen() {
  return (
    <CustomAppBar title={textOf('useful_info_title')}>
      <div className="h-full overflow-y-auto px-side pt-bar pb-40">
        <h2 className="pt-12 pb-8 font-bold opacity-65 type-15">
          {textOf('useful_info_section_plant_data')}
        </h2>
        <table className="block overflow-hidden bg-pak_WhiteColor text-left round-15">
          <thead className="block bg-pak_GrayLight03Color/25">
            <tr className={`${columns} py-8 type-13`}>
              <th className="font-extrabold opacity-65">{textOf('useful_info_col_field')}</th>
              <th className="font-extrabold opacity-65">{textOf('useful_info_col_guest')}</th>
            </tr>
          </thead>
          <tbody className="block">
            {rows.map(([field, visibility]) => (
              <tr key={field} className={`${columns} border-t border-pak_GrayLight01Color py-10`}>
                <th scope="row" className="font-bold type-15">
                  {textOf(field)}
                </th>
                <td
                  className={`leading-[1.3] font-bold text-balance type-14 ${colors[visibility] ?? 'text-[#84614a] dark:text-pak_BrownLight02Color'}`}
                >
                  {visibility === 'always'
                    ? textOf('useful_info_guest_always_visible')
                    : visibility === 'never'
                      ? textOf('useful_info_guest_always_hidden')
                      : textOf('useful_info_guest_by_setting').replace('%@', textOf(visibility))}
                </td>
              </tr>
            ))}
          </tbody>
        </table>
        <p className="pt-12 leading-[1.35] font-medium opacity-65 type-15">{textOf('useful_info_intro')}</p>
      </div>
    </CustomAppBar>
  )
}

const columns = 'grid grid-cols-[5fr_4fr] items-start gap-12 px-16'

const colors: Partial<Record<string, string>> = { always: 'text-leaf', never: 'text-danger' }

/** Each field with the setting that decides, unless it is always or never seen. */
const rows: [field: TextKey, visibility: 'always' | 'never' | TextKey][] = [
  ['plant_id', 'always'],
  ['field_name', 'always'],
  ['field_type', 'always'],
  ['custom_id_title', 'always'],
  ['variegated', 'always'],
  ['useful_info_field_is_active', 'always'],
  ['useful_info_field_date_added', 'always'],
  ['title_date_of_purchase', 'always'],
  ['title_date_boarding', 'always'],
  ['public_notes_title', 'always'],
  ['notes_title', 'show_notes_in_public'],
  ['purchase_price', 'show_purchase_price'],
  ['title_watering', 'show_services'],
  ['title_spraying', 'show_services'],
  ['title_fertilizer', 'show_services'],
  ['title_transfer', 'show_services'],
  ['useful_info_field_photos_public', 'always'],
  ['useful_info_field_photos_private', 'never'],
  ['location', 'never'],
]
