import { Hono } from 'hono'
import { settings } from '../settings.ts'

/** Before a phone opens this host's links in the app, it asks here whether the app is ours. */
export const appLinks = new Hono()

const app = 'app.frondaria'

appLinks.get('/.well-known/assetlinks.json', context =>
  settings.androidCertificates
    ? context.json([
        {
          relation: ['delegate_permission/common.handle_all_urls'],
          target: {
            namespace: 'android_app',
            package_name: app,
            sha256_cert_fingerprints: settings.androidCertificates,
          },
        },
      ])
    : context.notFound(),
)

appLinks.get('/.well-known/apple-app-site-association', context =>
  settings.appleTeam
    ? context.json({
        applinks: {
          details: [
            {
              appIDs: [`${settings.appleTeam}.${app}`],
              components: ['u', 'p', 'm', 'post'].map(kind => ({ '/': `/${kind}/*` })),
            },
          ],
        },
      })
    : context.notFound(),
)
