import { existsSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import { AppConfig } from '../../src/core/AppConfig.ts';
import { PACKAGE_NAME } from '../../src/platform/packageName.ts';
import { LANGUAGES, type Language } from './textFiles.ts';

const FOLDER = 'settings';
const CHECKS = { 'app.json': checkSettings, 'google-services.json': checkAnalytics };

/**
 * Takes in the operator's own files, where there are any, in place of the demo's. They lie in a folder into which no
 * build and no release ever writes.
 */
export function ownSettings(folder = FOLDER): Plugin {
  return {
    name: 'yondo:own-settings',
    apply: 'build',
    buildStart() {
      for (const [name, check] of Object.entries(CHECKS)) {
        if (!existsSync(`${folder}/${name}`)) continue;
        const source = readFileSync(`${folder}/${name}`, 'utf8');
        check(source);
        this.emitFile({ type: 'asset', fileName: `configs/release/prod/${name}`, source });
      }
    },
  };
}

/** The one in which newcomers meet the app. */
export function firstLanguage(folder = FOLDER): Language {
  const file = `${folder}/app.json`;
  return existsSync(file) ? languageOf(new AppConfig(JSON.parse(readFileSync(file, 'utf8')))) : 'fr';
}

/** The app doesn't start with one that it can't use, and customers shouldn't be the first to know. */
function checkSettings(source: string): void {
  const config = new AppConfig(JSON.parse(source));
  void config.alphabet;
  languageOf(config);
}

/** With the file of another app nobody would hear of crashes. */
function checkAnalytics(source: string): void {
  const isOurs = source.includes(`"${PACKAGE_NAME}"`);
  if (!isOurs) throw new Error(`google-services.json knows no app with the package name ${PACKAGE_NAME}`);
}

function languageOf({ defaultLang }: AppConfig): Language {
  const language = LANGUAGES.find((each) => each === defaultLang);
  if (!language) throw new Error(`"defaultLang" has to be one of these: ${LANGUAGES.join(', ')}`);
  return language;
}
