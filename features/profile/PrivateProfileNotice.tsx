import { observer } from 'mobx-react-lite'
import Lock from '~icons/material-symbols/lock-outline'
import { currentUser } from '../../services/currentUser.ts'
import { open } from '../../ui/navigation/navigation.ts'
import { textOf } from '../../ui/texts/texts.ts'

/** Tells the user that nobody else sees his plants, and leads to where he can change it. */
export const PrivateProfileNotice = observer(function PrivateProfileNotice() {
  if (currentUser.profile.is_public !== false) return null
  return (
    <div className="px-side pt-15 pb-10">
      <button
        type="button"
        onClick={() => void open('/account')}
        className="flex w-full items-center gap-10 border border-current/15 bg-pane p-12 text-left font-medium round-12 press type-15"
      >
        <Lock className="size-20 shrink-0" />
        {textOf('profile_privacy_info')}
      </button>
    </div>
  )
})
