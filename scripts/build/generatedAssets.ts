import type { Plugin } from 'vite';
import { iconSprite } from './iconSprite.ts';
import { LANGUAGES, languageFile, readTextTables } from './textFiles.ts';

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
    },
  };
}
