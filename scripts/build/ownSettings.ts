import { existsSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import { AppConfig } from '../../src/core/AppConfig.ts';
import { PACKAGE_NAME } from '../../src/platform/packageName.ts';
import { LANGUAGES, type Language } from './textFiles.ts';

/** Builds for the sandbox and for tests are of the demo, whatever the operator has set. */
const RELEASE = 'release';
const FOLDER = 'settings';
const EXAMPLE = 'docs/app.json';
/** The other one is a secret, and whatever stands in the settings reaches everybody. This one's 65 bytes begin with a 4. */
const OPEN_KEY = /^B[A-P][\w-]{85}$/;
const CHECKS = { 'app.json': checkSettings, 'google-services.json': checkAnalytics };

/**
 * Takes in the operator's own files, where there are any, in place of the demo's. They lie in a folder into which no
 * build and no release ever writes.
 */
export function ownSettings(folder = FOLDER): Plugin {
  return {
    name: 'yondo:own-settings',
    apply: (_config, { command, mode }) => command === 'build' && mode === RELEASE,
    buildStart() {
      for (const [name, check] of Object.entries(CHECKS)) {
        const file = `${folder}/${name}`;
        if (!existsSync(file)) continue;
        check(file);
        this.emitFile({
          type: 'asset',
          fileName: `configs/release/prod/${name}`,
          source: readFileSync(file),
        });
      }
    },
  };
}

/** In which newcomers meet the app. */
export function firstLanguage(mode: string, folder = FOLDER): Language {
  const file = `${folder}/app.json`;
  return mode === RELEASE && existsSync(file) ? checkSettings(file) : 'fr';
}

/** The app doesn't start with some that it can't use, and customers shouldn't be the first to know. */
function checkSettings(file: string): Language {
  try {
    const settings = JSON.parse(readFileSync(file, 'utf8'));
    const unfilled = findUnfilled(settings, readFileSync(EXAMPLE, 'utf8'));
    if (unfilled.length) throw new Error(`still to be filled in: ${unfilled.join(', ')}`);
    const config = new AppConfig(settings);
    void config.alphabet;
    const pushKey = config.text('batch.publicKey');
    if (pushKey && !OPEN_KEY.test(pushKey))
      throw new Error('"batch.publicKey" is not the open one of the two keys');
    const language = LANGUAGES.find((each) => each === config.defaultLang);
    if (!language) throw new Error(`"defaultLang" has to be one of these: ${LANGUAGES.join(', ')}`);
    return language;
  } catch (error) {
    throw new Error(`${file}: ${(error as Error).message}`);
  }
}

/** Where the example says what belongs there. The app would send such a sentence as a key, or as a customer's PIN. */
function findUnfilled(settings: object, example: string): string[] {
  return Object.entries(settings).flatMap(([name, value]) => {
    if (typeof value === 'object' && value)
      return findUnfilled(value, example).map((each) => `${name}.${each}`);
    return /^(\S+ ){3}/.test(value) && example.includes(`"${value}"`) ? [name] : [];
  });
}

/** With the file of another app nobody would hear of crashes. */
function checkAnalytics(file: string): void {
  const isOurs = readFileSync(file, 'utf8').includes(`"${PACKAGE_NAME}"`);
  if (!isOurs) throw new Error(`${file} knows no app with the package name ${PACKAGE_NAME}`);
}
