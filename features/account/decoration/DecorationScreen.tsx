import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { currentUser, patchPreferences } from '../../../services/currentUser.ts'
import { impact } from '../../../platform/haptics.ts'
import { showBusy } from '../../../ui/alerts/busy.tsx'
import { showNotice, tellFailure } from '../../../ui/alerts/notice.tsx'
import { useDiscardQuestion } from '../../../ui/alerts/useDiscardQuestion.ts'
import { PressableButton } from '../../../ui/buttons/PressableButton.tsx'
import { colorFromHex, colorToHexText, type Color } from '../../../ui/colors.ts'
import { CustomAppBar } from '../../../ui/page/CustomAppBar.tsx'
import { PageFooter } from '../../../ui/page/PageFooter.tsx'
import { textOf } from '../../../ui/texts/texts.ts'
import { ProfileHeader } from '../../profile/ProfileHeader.tsx'
import { pageTextColor, ProfileTitle } from '../ProfilePage.tsx'
import { BackgroundColorPicker } from './BackgroundColorPicker.tsx'

/** The colour behind one's own name. The header shows each choice at once, others see it when it is saved. */
export default observer(function DecorationScreen() {
  const { profile } = currentUser
  const saved = colorFromHex(profile.preferences?.profile?.bg_color)
  const [color, setColor] = useState(saved)
  const code = codeOf(color)
  useDiscardQuestion(code !== codeOf(saved))
  const preview = {
    ...profile,
    preferences: { ...profile.preferences, profile: { ...profile.preferences?.profile, bg_color: code } },
  }
  const save = async () => {
    impact('medium')
    const result = await showBusy(patchPreferences({ profile: { bg_color: code ?? null } }))
    if (result?.status === 'success') showNotice('alert_success_change')
    else if (result) tellFailure(result)
  }
  return (
    <CustomAppBar title={<ProfileTitle />} className={color ? barColors[pageTextColor(color)] : ''}>
      <div className="absolute inset-0 flex flex-col">
        <div className="relative shrink-0">
          <div inert>
            <ProfileHeader profile={preview} />
          </div>
          <button
            type="button"
            aria-label={profile.username}
            onClick={() => showNotice('error_editing_profile_mode', 'error')}
            className="absolute inset-0 -outline-offset-2"
          />
        </div>
        <div className="min-h-0 flex-1 overflow-y-auto pb-180">
          <BackgroundColorPicker color={color} onChanged={setColor} />
        </div>
      </div>
      <PageFooter>
        <PressableButton
          onPress={save}
          className="mx-[20px] bg-pak_YellowLight05Color! text-pak_BlackDarkStatic01Color! tablet:mx-[200px]"
        >
          {textOf('save')}
        </PressableButton>
      </PageFooter>
    </CustomAppBar>
  )
})

/** As it is stored. */
const codeOf = (color: Color | undefined) => color && colorToHexText(color).slice(1)

const barColors = {
  pak_WhiteDefaultColor: 'text-pak_WhiteDefaultColor',
  pak_BlackDarkStatic01Color: 'text-pak_BlackDarkStatic01Color',
}
