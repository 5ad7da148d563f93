import { observer } from 'mobx-react-lite'
import Person from '~icons/material-symbols/person-rounded'
import type { DefaultAvatar } from '../../../model/user.ts'
import { impact } from '../../../platform/haptics.ts'
import { currentUser } from '../../../services/currentUser.ts'
import { showNotice } from '../../../ui/alerts/notice.tsx'
import { useBackGuard, type Screen } from '../../../ui/navigation/navigation.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { EmptyStateView, RetryPlaceholder } from '../../../ui/page/placeholders.tsx'
import { Picture } from '../../../ui/pictures/Picture.tsx'
import { ProgressSpinner } from '../../../ui/pictures/ProgressSpinner.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { useModel } from '../../../ui/useModel.ts'
import { DefaultAvatarsModel } from './DefaultAvatarsModel.ts'

/** Ready-made pictures, of which a tap makes one the profile's. */
export default observer(function DefaultAvatarsScreen({ close }: Screen) {
  const model = useModel(() => new DefaultAvatarsModel())
  const { avatars, applied, hasFailed } = model
  useBackGuard(() => !model.applied)

  const choose = async (avatar: DefaultAvatar) => {
    impact('medium')
    const isDone = await model.apply(avatar)
    showNotice(isDone ? 'default_avatar_applied' : 'alert_error')
    if (isDone) close()
  }
  return (
    <CustomAppBar title={textOf('default_avatars_title')}>
      <div className="flex h-full flex-col overflow-y-auto pt-bar">
        {hasFailed ? (
          <RetryPlaceholder onRetry={() => model.start()} />
        ) : !avatars ? (
          <ProgressSpinner className="m-auto size-24" />
        ) : avatars.length === 0 ? (
          <EmptyStateView message="default_avatars_empty" />
        ) : (
          <>
            <p className="px-20 pt-8 pb-16 font-medium opacity-65 type-16">
              {textOf('default_avatars_hint')}
            </p>
            <div className="grid grid-cols-3 gap-16 px-20 pb-24">
              {avatars.map((avatar, index) => (
                <button
                  key={avatar.id}
                  type="button"
                  aria-label={textOf('label_avatar', { index: index + 1 })}
                  aria-busy={avatar === applied}
                  disabled={Boolean(applied)}
                  onClick={() => void choose(avatar)}
                  className={`relative aspect-square overflow-hidden transition-opacity duration-200 press ${currentUser.profile.is_shop ? 'rounded-[28%]' : 'rounded-full'} ${applied && avatar !== applied ? 'opacity-45' : ''}`}
                >
                  <Picture
                    address={avatar.avatar_url_small || avatar.avatar_url}
                    alt=""
                    loading={<span className="block size-full skeleton" />}
                    placeholder={
                      <span className="grid size-full place-items-center bg-pak_GrayLight03Color text-black/30">
                        <Person className="size-1/2" />
                      </span>
                    }
                    className="size-full"
                  />
                  {avatar === applied && (
                    <span className="absolute inset-0 grid place-items-center bg-black/35 text-white">
                      <ProgressSpinner className="size-24" />
                    </span>
                  )}
                </button>
              ))}
            </div>
          </>
        )}
      </div>
    </CustomAppBar>
  )
})
