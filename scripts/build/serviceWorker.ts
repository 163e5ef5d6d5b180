import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { VitePWAOptions } from 'vite-plugin-pwa';

type Options = Pick<VitePWAOptions, 'integration' | 'workbox'>;

/** A web page in place of another file comes from a host that is being changed over, or from a public Wi-Fi. */
const NO_WEB_PAGES = {
  // Written into the worker as it stands: it can use nothing from outside.
  cacheWillUpdate: async ({ response }: { response: Response }) =>
    response.status === 200 && !response.headers.get('content-type')?.includes('text/html') ? response : null,
};

/**
 * What the app keeps on the phone, so that it starts without a network: the welcome page, and `home`, whose files are
 * known once the app is built.
 */
export function serviceWorker(home: ReadonlySet<string>): Options {
  let buildFolder = '';
  return {
    integration: {
      configureOptions: ({ build }) => {
        buildFolder = build.outDir;
      },
      beforeBuildServiceWorker: ({ workbox }) => {
        workbox.globPatterns?.push(...home);
      },
    },
    workbox: {
      skipWaiting: true,
      clientsClaim: true,
      importScripts: ['notifications.js', 'takeOver.js', 'askFirst.js'],
      // Only what every start needs. The rest is kept once a customer has paid for downloading it.
      globPatterns: [
        'index.html',
        'assets/index-*.css',
        'assets/i18n/*.json',
        'assets/{icons,app-icon}.svg',
        // What tells that there is no network.
        'assets/v1/svg/illustration-error-emotion.svg',
      ],
      dontCacheBustURLsMatching: /-[\w-]{8}\.(js|css)$/,
      // A single file that is not what was built keeps the whole release off the phone, until the host has it right.
      manifestTransforms: [
        async (entries) => ({
          manifest: entries.map((entry) => ({ ...entry, integrity: checksum(join(buildFolder, entry.url)) })),
        }),
      ],
      // Files, and what the web server passes on to others: a document there must not turn into the app, nor may a page that
      // lies beside it, such as /surveys/march.html. What follows a dot in the app's own addresses has capitals.
      navigateFallbackDenylist: [
        /^\/(assets|configs|api|common|flags|v1|platform|push|chat|analytics)\/|^[^?]+\.[a-z][a-z\d]{1,4}(\?|$)/,
      ],
      runtimeCaching: [
        {
          urlPattern: /\/assets\/[^/]+-[\w-]{8}\.\w+$/,
          handler: 'CacheFirst',
          options: { cacheName: 'code', expiration: { maxEntries: 150 }, plugins: [NO_WEB_PAGES] },
        },
        {
          // The app itself keeps its settings, app.json.
          urlPattern: /^https?:\/\/[^/]+\/(assets\/v1\/|configs\/.*google-services)/,
          handler: 'StaleWhileRevalidate',
          options: { cacheName: 'files', expiration: { maxEntries: 100 }, plugins: [NO_WEB_PAGES] },
        },
      ],
    },
  };
}

function checksum(file: string): string {
  return `sha256-${createHash('sha256').update(readFileSync(file)).digest('base64')}`;
}
