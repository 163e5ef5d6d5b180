import { readdirSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import { iconSprite } from './iconSprite.ts';
import { LANGUAGES, languageFile, readTextTables } from './textFiles.ts';

/** Which of them the operator's pages will name is not known before they do; each is fetched on its own. */
const SCREEN_ICONS = 'node_modules/ionicons/dist/svg';

/** Writes the files that are put together from the sources: one text file a language, and the icons. */
export function generatedAssets(): Plugin {
  return {
    name: 'yondo:generated-assets',
    generateBundle() {
      const tables = [...readTextTables().values()];
      for (const language of LANGUAGES) {
        const source = JSON.stringify(languageFile(tables, language));
        this.emitFile({ type: 'asset', fileName: `assets/i18n/${language}.json`, source });
      }
      this.emitFile({ type: 'asset', fileName: 'assets/icons.svg', source: iconSprite() });
      for (const name of readdirSync(SCREEN_ICONS)) {
        const source = readFileSync(`${SCREEN_ICONS}/${name}`);
        this.emitFile({ type: 'asset', fileName: `assets/v1/ionicons/${name}`, source });
      }
    },
  };
}
