import { readdirSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import { iconSprite } from './iconSprite.ts';
import { LANGUAGES, languageFile, readTextTables } from './textFiles.ts';

/** Which of them the operator's pages will name is not known before they do; each is fetched on its own. */
const SCREEN_ICONS = 'node_modules/ionicons/dist/svg';

/** The files that are put together from the sources, by the names that the app asks for: texts, and icons. */
const FILES = new Map<string, () => string | Buffer>([
  ...LANGUAGES.map((language) => [`assets/i18n/${language}.json`, () => textsIn(language)] as const),
  ['assets/icons.svg', iconSprite],
  ...readdirSync(SCREEN_ICONS).map(
    (name) => [`assets/v1/ionicons/${name}`, () => readFileSync(`${SCREEN_ICONS}/${name}`)] as const,
  ),
]);

/** A build writes them; the live server makes each anew whenever the app asks for it. */
export function generatedAssets(): Plugin {
  return {
    name: 'yondo:generated-assets',
    generateBundle() {
      for (const [fileName, make] of FILES) this.emitFile({ type: 'asset', fileName, source: make() });
    },
    configureServer({ middlewares }) {
      middlewares.use((request, response, next) => {
        const path = request.url?.replace(/^\/|\?.*/g, '') ?? '';
        const make = FILES.get(path);
        if (!make) return next();
        response.setHeader('content-type', path.endsWith('.svg') ? 'image/svg+xml' : 'application/json');
        response.end(make());
      });
    },
    handleHotUpdate({ file, server }) {
      if (/\/(texts|icons)\.json$/.test(file)) server.ws.send({ type: 'full-reload' });
    },
  };
}

function textsIn(language: (typeof LANGUAGES)[number]): string {
  return JSON.stringify(languageFile([...readTextTables().values()], language));
}
