/*
 * Shows the state of the plant as a coloured dot, a word and a score, and explains the score in an
 * alert when it is pressed. Colours and the highlighted band follow the analysis's status and are
 * not derived from the score, so the two have to fit together in the data. The tables are keyed by
 * status, and the legend runs through the shared list of statuses.
 */
import Info from '~icons/material-symbols/info-outline-rounded'
import { aiAnalysisStatuses, type AiAnalysis, type AiAnalysisStatus } from '../../model/analysis.ts'
import { selectionClick } from '../../platform/haptics.ts'
import { showCustomAlert } from '../../ui/alerts/alert.tsx'
import { labelled, textOf } from '../../ui/texts/texts.ts'

/**
 * Being a Record, it fails to compile when a status is added without a colour. These set the text
 * colour, which Dot then picks up.
 */
const colors: Record<AiAnalysisStatus, string> = {
  healthy: 'text-pak_GreenStaticColor',
  attention: 'text-pak_YellowLight05Color',
  danger: 'text-pak_RedLight05Color',
}

/** How the plant is, in a word and a number. */
export const HealthStatus = ({ analysis }: { analysis: AiAnalysis }) => (
  <div className="flex items-center gap-10">
    <Dot status={analysis.status} className="size-14" />
    <p className="min-w-0 flex-1 font-semibold type-16">{analysis.status_text}</p>
    <button
      type="button"
      aria-label={labelled(textOf('ai_analysis_score_title'), analysis.health_score)}
      onClick={() => void showScoreLegend(analysis)}
      className="flex min-h-44 items-center gap-8 rounded-full bg-white/12 pr-12 pl-16 press"
    >
      <span className="font-oswald font-semibold type-24">{analysis.health_score}</span>
      <Info className="size-18 opacity-72" />
    </button>
  </div>
)

/**
 * Fill and glow both come from currentColor, so the one class from colors sets the two of them.
 * The caller gives the size.
 */
const Dot = ({ status, className }: { status: AiAnalysisStatus; className: string }) => (
  <span
    className={`shrink-0 rounded-full bg-current shadow-[0_0_8px_1px_rgb(from_currentColor_r_g_b/0.45)] ${colors[status]} ${className}`}
  />
)

/**
 * Lists the bands in the order of aiAnalysisStatuses and tints the one equal to the analysis's
 * status. The other rows get a transparent border, so they are as large as the tinted one.
 */
function showScoreLegend({ status, health_score }: AiAnalysis) {
  selectionClick()
  return showCustomAlert('ai_analysis_score_title', {
    buttons: ['good_alert_button'],
    dismissible: true,
    content: (
      <>
        <p
          className={`inline-flex items-center gap-8 px-16 py-8 font-oswald font-semibold round-12 type-18 ${tint(status)}`}
        >
          <Dot status={status} className="size-10" />
          {health_score} / 100
        </p>
        <p className="mt-12 opacity-72 type-15">{textOf('ai_analysis_score_desc')}</p>
        <p className="mt-14 font-semibold type-15">{textOf('ai_analysis_score_legend_title')}</p>
        <ul className="mt-10 flex flex-col gap-8 text-left">
          {aiAnalysisStatuses.map(band => (
            <li
              key={band}
              className={`flex gap-10 p-10 round-12 ${band === status ? tint(band) : 'border border-transparent'}`}
            >
              <Dot status={band} className="mt-3 size-12" />
              <span>
                <b className="block font-semibold type-15">{textOf(`ai_analysis_score_${band}_title`)}</b>
                <span className="block leading-[1.35] font-medium opacity-68 type-14">
                  {textOf(`ai_analysis_score_${band}_desc`)}
                </span>
              </span>
            </li>
          ))}
        </ul>
      </>
    ),
  })
}

/**
 * The class names are written out in full because Tailwind finds them by searching the source;
 * names put together from the status at run time would get no styles.
 */
const tints: Record<AiAnalysisStatus, string> = {
  healthy: 'border-pak_GreenStaticColor/35 bg-pak_GreenStaticColor/12',
  attention: 'border-pak_YellowLight05Color/35 bg-pak_YellowLight05Color/12',
  danger: 'border-pak_RedLight05Color/35 bg-pak_RedLight05Color/12',
}

/**
 * Adds the border's width, as the table holds just its colour and the background.
 */
const tint = (status: AiAnalysisStatus) => `border ${tints[status]}`
