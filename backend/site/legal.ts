import { Hono, type HonoRequest } from 'hono'
import { html } from 'hono/html'
import type { TextKey } from '../texts.ts'
import { layout, mark } from './layout.ts'

/** What the sign-in card asks people to agree to. */
export const legalPages = new Hono()

legalPages.get('/terms', context =>
  context.html(
    page(context.req, 'terms', 'terms_intro', [
      'terms_operator',
      'terms_account',
      'terms_sharing',
      'terms_unwelcome',
      'terms_trading',
      'terms_guarantees',
      'terms_leaving',
    ]),
  ),
)

legalPages.get('/privacy', context =>
  context.html(
    page(context.req, 'privacy', 'privacy_intro', [
      'privacy_kept',
      'privacy_place',
      'privacy_visible',
      'privacy_photos',
      'privacy_leaving',
      'privacy_duration',
    ]),
  ),
)

/** The first line of a section is its heading. */
const page = (request: HonoRequest, title: TextKey, intro: TextKey, sections: TextKey[]) =>
  layout(request, {
    title,
    content: text => html`
      <header>
        ${mark}
        <h1>${text(title)}</h1>
        <p>${text(intro)}</p>
      </header>
      ${sections.map(section => {
        const [heading, content] = text(section).split('\n')
        return html`<section class="card">
          <h2>${heading}</h2>
          <p>${content}</p>
        </section>`
      })}
    `,
  })
