/*
 * Shows the buttons and the messages they can bring up: notices, a toast, a banner and alerts.
 * Nothing here keeps state; each press calls the real alert functions, and what they show is drawn
 * by the Notices and Banners that KitPage places beside its stack. KitPage finds the section by
 * its file name and needs both the title and the default export.
 */
import Heart from '~icons/material-symbols/favorite-rounded'
import { showCustomAlert } from '../alerts/alert.tsx'
import { showBanner } from '../alerts/banner.tsx'
import { showNotice, showToast } from '../alerts/notice.tsx'
import { PressableButton } from '../buttons/PressableButton.tsx'
import { Piece } from './KitPage.tsx'

/**
 * Serves KitPage as heading, React key and link target at once, so no other section may have the
 * same.
 */
export const title = 'Buttons and messages'

/**
 * The promise is what makes the button work for a while: it ends after 1.5 seconds, with nothing
 * to report.
 */
const wait = () => new Promise(resolve => setTimeout(resolve, 1500))

/**
 * The disabled button has its own handler for presses, which tells why it can't be used. The
 * alerts are opened without waiting for an answer, so whichever button is pressed in them has no
 * effect here.
 */
export default function ButtonsSection() {
  return (
    <>
      <Piece name="PressableButton: works for a while, disabled">
        <div className="flex flex-col gap-12">
          <PressableButton onPress={wait}>Save</PressableButton>
          <PressableButton
            isEnabled={false}
            onPress={wait}
            onDisabledPress={() => showNotice('The name is missing', 'error')}
          >
            Save
          </PressableButton>
        </div>
      </Piece>
      <Piece name="Notices and toasts">
        <div className="flex flex-col gap-12">
          <PressableButton onPress={() => showNotice('alert_success_change')}>Notice</PressableButton>
          <PressableButton onPress={() => showNotice('alert_error')}>Error</PressableButton>
          <PressableButton
            onPress={() =>
              showNotice('success_watering', 'done', { onUndo: () => showNotice('alert_success_change') })
            }
          >
            Notice with undo
          </PressableButton>
          <PressableButton onPress={() => showToast('link_copied')}>Toast</PressableButton>
          <PressableButton
            onPress={() =>
              showBanner({
                id: 'like',
                icon: Heart,
                color: '#E57373',
                title: 'Likes',
                text: 'Mira liked your plant Monstera',
                // Runs when the banner itself is pressed, not the button that brought it up.
                onPress: () => showToast('Opened'),
              })
            }
          >
            Banner
          </PressableButton>
        </div>
      </Piece>
      <Piece name="showCustomAlert">
        <div className="flex flex-col gap-12">
          <PressableButton
            onPress={() =>
              showCustomAlert('logout_alert_text', { buttons: ['cancel', 'account_log_out'], danger: true })
            }
          >
            Question
          </PressableButton>
          <PressableButton
            onPress={() =>
              showCustomAlert('alert_error', {
                buttons: ['good_alert_button'],
                danger: true,
                dismissible: true,
                support: true,
                footnote: '1.0.0 (1) · com · ? · ?',
                details: { Photos: '3', Name: 'Monstera deliciosa “Thai Constellation”' },
              })
            }
          >
            Everything at once
          </PressableButton>
        </div>
      </Piece>
    </>
  )
}
