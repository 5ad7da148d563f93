import type { HonoRequest } from 'hono'
import { html, raw } from 'hono/html'
import { layout, mark } from '../site/layout.ts'

export interface Account {
  subject: string
  name: string
  email: string | null
  avatar: string | null
}

const more = `
  ul.card { list-style: none; padding: 6px }
  li + li { border-top: 1px solid var(--line) }
  li button { display: flex; align-items: center; gap: 12px; width: 100%; padding: 10px 12px; border-radius: 18px; text-align: start }
  li button:hover, .leave:hover { background: var(--line) }
  .avatar { flex: none; display: grid; place-items: center; width: 44px; height: 44px; border-radius: 50%; object-fit: cover;
    background: #71b798; color: #fff; font: 600 18px 'Oswald Variable', sans-serif }
  .name { display: block; font-weight: 700 }
  .new { display: flex; gap: 8px; margin-top: 10px }
  .new input { flex: 1; min-width: 0; padding: 11px 14px; border: 1px solid var(--line); border-radius: 15px; background: var(--ground) }
  .new button { padding: 11px 18px; border-radius: 15px; background: var(--text); color: var(--card); font-weight: 700 }
  .leave { display: block; margin: 14px auto 0; padding: 10px 22px; border-radius: 15px; font-weight: 700 }
`

/** Every button sends its form to the address of the page, which holds what the app has asked. */
export const accountsPage = (request: HonoRequest, accounts: Account[]) =>
  layout(request, {
    title: 'sign_in',
    more,
    content: text => html`
      <header>
        ${mark}
        <h1>${text('sign_in_who')}</h1>
        <p>${text('sign_in_no_password')}</p>
      </header>
      ${
        accounts.length > 0 &&
        html`<form method="post">
          <ul class="card">
            ${accounts.map(entry)}
          </ul>
        </form>`
      }
      <form method="post" class="card" style="margin-top: 12px">
        <h2><label for="name">${text('sign_in_new')}</label></h2>
        <p class="faint">${text('sign_in_new_hint')}</p>
        <div class="new">
          <input
            id="name"
            name="name"
            required
            minlength="2"
            maxlength="50"
            autocomplete="off"
            placeholder="${text('sign_in_name')}"
          />
          <button>${text('next')}</button>
        </div>
      </form>
      <form method="post"><button class="leave" name="cancel">${text('cancel')}</button></form>
    `,
  })

const entry = ({ subject, name, email, avatar }: Account) =>
  html`<li>
    <button name="account" value="${subject}">
      ${
        avatar
          ? html`<img class="avatar" src="/pictures/${avatar}-small.jpg" alt="" />`
          : html`<span class="avatar" aria-hidden="true">${[...name][0]}</span>`
      }
      <span><span class="name">${name}</span> <span class="faint">${email}</span></span>
    </button>
  </li>`

/** Sends the answer on as a form, the way providers do; by itself, unless scripts are off. */
export const answerPage = (request: HonoRequest, address: string, answer: Record<string, string>) =>
  layout(request, {
    title: 'sign_in',
    content: text => html`
      <header>${mark}</header>
      <form method="post" action="${address}" style="text-align: center">
        ${Object.entries(answer).map(([key, value]) => html`<input type="hidden" name="${key}" value="${value}" />`)}
        <button>${text('sign_in_back')}</button>
      </form>
      ${raw('<script>document.forms[0].submit()</script>')}
    `,
  })

export const refusalPage = (request: HonoRequest) =>
  layout(request, {
    title: 'sign_in',
    content: text => html`
      <header>
        ${mark}
        <h1>${text('sign_in_refused')}</h1>
        <p>${text('sign_in_refused_hint')}</p>
      </header>
    `,
  })
