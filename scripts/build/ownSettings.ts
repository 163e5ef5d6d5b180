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
const GUIDE = 'docs/run-it-for-real.md';
const UNFILLED = 'still to be filled in';

type Settings = Readonly<Record<string, unknown>>;

/**
 * Takes in the operator's own files, where there are any, in place of the demo's. They lie in a folder into which no
 * build and no release ever writes. What has a number of its own goes to customers, and is nothing without them.
 */
export function ownSettings(folder = FOLDER): Plugin {
  const hasSettings = () => existsSync(`${folder}/app.json`);
  const ownFiles = () => Object.entries(CHECKS).filter(([name]) => existsSync(`${folder}/${name}`));
  return {
    name: 'yondo:own-settings',
    apply: (_config, { command, mode }) => command === 'build' && mode === RELEASE,
    // Later a fault would spoil the build of the same number that lies there already.
    configResolved() {
      if (process.env.BUILD_NUMBER && !hasSettings())
        throw new Error(`${folder}/app.json is missing. Put your settings there: ${GUIDE} says how.`);
      for (const [name, check] of ownFiles()) check(`${folder}/${name}`);
    },
    buildStart() {
      for (const [name] of ownFiles()) {
        const source = readFileSync(`${folder}/${name}`);
        this.emitFile({ type: 'asset', fileName: `configs/release/prod/${name}`, source });
      }
    },
    closeBundle: {
      order: 'post',
      sequential: true,
      handler() {
        if (hasSettings()) return;
        const { logger } = this.environment.config;
        logger.warn(
          `\nThis build is not for customers: it has the demo's settings. ${GUIDE} says how it gets yours.`,
        );
      },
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
    const example = JSON.parse(readFileSync(EXAMPLE, 'utf8'));
    const faults = compareWithExample(settings, example);
    const unfilled = faults.filter(({ problem }) => problem === UNFILLED).map(({ name }) => name);
    if (unfilled.length) throw new Error(`${UNFILLED}: ${unfilled.join(', ')}`);
    const [fault] = faults;
    if (fault) throw new Error(`"${fault.name}" ${fault.problem}`);
    return checkValues(new AppConfig(settings));
  } catch (error) {
    throw new Error(`${file}: ${(error as Error).message}`);
  }
}

function checkValues(config: AppConfig): Language {
  void config.alphabet;
  const needed = config.text('uid.url') ? ['apiKey', 'uid.id', 'uid.secret'] : ['apiKey'];
  const missing = needed.filter((name) => !config.text(name));
  if (missing.length) throw new Error(`still missing: ${missing.join(', ')}`);
  if (!/^(\/|$)/.test(config.text('apiUrl'))) throw new Error('"apiUrl" has to be a path, such as "/api"');
  if (new URL(config.serverBaseUrl || 'https://here').pathname !== '/')
    throw new Error('"baseUrl" has to end with the host\'s name: the path belongs into "apiUrl"');
  const signs = config.text('uid.alphabet');
  if (signs && !(/^[A-Za-z0-9 _]{64}$/.test(signs) && new Set(signs).size === 64))
    throw new Error('"uid.alphabet" has to hold all letters and digits, the blank and "_", each once');
  const pushKey = config.text('batch.publicKey');
  if (pushKey && !OPEN_KEY.test(pushKey))
    throw new Error('"batch.publicKey" is not the open one of the two keys');
  const language = LANGUAGES.find((each) => each === config.defaultLang);
  if (!language) throw new Error(`"defaultLang" has to be one of these: ${LANGUAGES.join(', ')}`);
  return language;
}

/** By its whole path, such as "uid.url". */
interface Fault {
  name: string;
  problem: string;
}

/** The example says of each setting what it is: a group, an address or a text. The app passes over what is anything else. */
function compareWithExample(settings: Settings, example: Settings, group = ''): Fault[] {
  return Object.entries(settings).flatMap(([key, value]) => {
    const name = group + key;
    const model = example[key];
    if (model === undefined) return [];
    if (isGroup(model))
      return isGroup(value)
        ? compareWithExample(value, model, `${name}.`)
        : [{ name, problem: `has to be a group, such as ${JSON.stringify(model)}` }];
    const problem = typeof value === 'string' ? problemOf(value, String(model)) : 'has to be a text';
    return problem ? [{ name, problem }] : [];
  });
}

function isGroup(value: unknown): value is Settings {
  return typeof value === 'object' && value !== null;
}

function problemOf(value: string, model: string): string | undefined {
  // The app would send such a sentence as a key, or as a customer's PIN.
  if (value === model && /^(\S+ ){3}/.test(value)) return UNFILLED;
  if (!value || !model.startsWith('https://')) return undefined;
  // Those of maps have places for numbers, also in the host's name.
  const address = value.replace(/\{\w+\}/g, '0');
  if (!value.startsWith('https://') || !URL.canParse(address))
    return 'has to be an address that begins with "https://"';
  return new URL(address).hostname.endsWith('.example') ? UNFILLED : undefined;
}

/** With the file of another app nobody would hear of crashes. */
function checkAnalytics(file: string): void {
  const isOurs = readFileSync(file, 'utf8').includes(`"${PACKAGE_NAME}"`);
  if (!isOurs) throw new Error(`${file} knows no app with the package name ${PACKAGE_NAME}`);
}
