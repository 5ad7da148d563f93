import { Hono } from 'hono'
import { html } from 'hono/html'
import { layout, mark } from './layout.ts'

/** What the sign-in card asks people to agree to. */
export const legalPages = new Hono()

legalPages.get('/terms', context =>
  context.html(
    page('Terms of Use', 'How we get along here', [
      [
        'Who runs this',
        'Frondaria is software that anyone can run. Whoever runs this copy is your partner here: the operator. The contacts in the app lead there.',
      ],
      [
        'Your account',
        'Sign in as yourself and keep your sign-in to yourself. Your profile starts out private; you decide whether it becomes public.',
      ],
      [
        'What you share',
        'Photos, posts and notes stay yours. By publishing them you let this copy of Frondaria show them to its other users until you delete them. Share only what is yours to share.',
      ],
      [
        'What doesn’t belong here',
        'Spam, fraud, insults, other people’s private matters, and plants whose trade is forbidden. The operator may remove such things and block or close the account behind them.',
      ],
      [
        'Buying and swapping',
        'Ads are between the people who write and answer them. Frondaria takes no part, no money and no responsibility in them.',
      ],
      [
        'No guarantees',
        'Reminders and plant analyses are there to help, but they can be wrong, and the service may be down. Look at your plants, too.',
      ],
      ['Leaving', 'You can delete your account in the app at any time. Everything in it is deleted with it.'],
    ]),
  ),
)

legalPages.get('/privacy', context =>
  context.html(
    page('Privacy Policy', 'What is kept, and who sees it', [
      [
        'What is kept',
        'The name and e-mail address that your sign-in provider gives, and what you enter: plants, photos, care, wishes, ads, posts, comments and settings. For each signed-in device also when it was last used, and for notifications a code that leads to it.',
      ],
      [
        'Where',
        'In one folder on the machine that runs this copy of Frondaria. There are no trackers, no advertising and no cookies. The operator can read the folder.',
      ],
      [
        'What others see',
        'With a private profile: your name, your picture and your numbers. With a public one also your plants, posts and contacts. Notes, prices and care schedules stay hidden unless you show them. Where you keep or bought a plant is never shown; an ad shows the place that you give it.',
      ],
      [
        'Photos',
        'Details that cameras put into a photo, such as the place, are removed when it arrives. Whoever has the address of a picture can open it.',
      ],
      [
        'What leaves the machine',
        'Nothing by itself. When the operator has connected a sign-in provider or a map service, that service sees what it is asked.',
      ],
      [
        'How long',
        'Until you delete it. Deleting the account deletes all of this at once, except what you have written or reported to the operator.',
      ],
    ]),
  ),
)

const page = (title: string, subtitle: string, sections: [heading: string, text: string][]) =>
  layout(title, {
    content: html`
      <header>
        ${mark}
        <h1>${title}</h1>
        <p>${subtitle}</p>
      </header>
      ${sections.map(
        ([heading, text]) =>
          html`<section class="card">
            <h2>${heading}</h2>
            <p>${text}</p>
          </section>`,
      )}
    `,
  })
