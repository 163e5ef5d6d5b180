import { readFileSync } from 'node:fs';
import { createServer, type Plugin, type Rolldown } from 'vite';
import type * as Drawing from './drawWelcomePage.tsx';
import { firstLanguage } from './ownSettings.ts';
import { type Language, languageFile, readTextTables } from './textFiles.ts';

/**
 * Puts the welcome page into the app's own, as a drawing without life, with its styles and the few lines of `welcome.js`
 * that decide who gets it: newcomers see it as soon as one file has come, however slow their network is.
 */
export function welcomeFirst(): Plugin {
  let language: Language;
  return {
    name: 'yondo:welcome-first',
    apply: 'build',
    configResolved({ mode }) {
      language = firstLanguage(mode);
    },
    transformIndexHtml: {
      order: 'post',
      handler: async (html, { bundle = {} }) => {
        const { page, darkColors } = await drawPage(language);
        const [, picture] = / src="([^"]+)"/.exec(page) ?? [];
        const hints = [
          `<link rel="preload" href="${picture}" as="image" />`,
          // Nothing is painted before that element is here: newcomers would see the splash flash up.
          '<link rel="expect" href="#welcomed" blocking="render" />',
        ];
        const welcome = [
          `<style>${firstStyles(html, bundle)}</style>`,
          `<style>@media (prefers-color-scheme: dark) { #welcome { ${darkColors} } }</style>`,
          `<template id="drawn">${page}</template>`,
          `<script>${WELCOME_SCRIPT}</script>`,
          '<i id="welcomed" hidden></i>',
        ];
        return (
          html
            .replace('<html lang="fr">', `<html lang="${language}">`)
            .replace('/i18n/fr.json', `/i18n/${language}.json`)
            .replace('</title>', (end) => [end, ...hints].join(NEW_LINE))
            // Before the app's own sheet: a script waits for those above it.
            .replace(/\s*<link rel="stylesheet"/, (sheet) => NEW_LINE + welcome.join(NEW_LINE) + sheet)
        );
      },
    },
  };
}

const NEW_LINE = '\n    ';

/**
 * The web server's security policy names its checksum, which operators have to take over when it changes. So it goes into
 * the page as it was written, whatever tools build the app, but for the comment at its top.
 */
export const WELCOME_SCRIPT = readFileSync(new URL('welcome.js', import.meta.url), 'utf8').replace(
  /^\/\*.*?\*\/\s*/s,
  '',
);

function firstStyles(html: string, bundle: Rolldown.OutputBundle): string {
  const [, name = ''] = /<link rel="stylesheet"[^>]* href="\/([^"]+)"/.exec(html) ?? [];
  const sheet = bundle[name];
  if (sheet?.type !== 'asset') throw new Error('The app has no style sheet of its own');
  return String(sheet.source);
}

/** Only a server of Vite's reads our sources as they are, style sheets included. */
async function drawPage(language: Language): Promise<ReturnType<(typeof Drawing)['drawWelcomePage']>> {
  const server = await createServer({
    configFile: false,
    appType: 'custom',
    logLevel: 'warn',
    server: { middlewareMode: true, hmr: false, ws: false, watch: null },
    optimizeDeps: { noDiscovery: true },
  });
  try {
    const drawing = (await server.ssrLoadModule('/scripts/build/drawWelcomePage.tsx')) as typeof Drawing;
    return drawing.drawWelcomePage(languageFile([...readTextTables().values()], language));
  } finally {
    await server.close();
  }
}
