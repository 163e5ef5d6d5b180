/*
 * Tests the steps of a start that depend on files: the configuration and its kept copy, the
 * options for analytics, and the language of the texts. The server is a stubbed fetch that answers
 * from `files`, which each test fills before it loads anything, and the phone is a store in
 * memory. Several tests hand the same store to more than one step, because what an earlier one has
 * kept is what they are about.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import example from '../../../docs/app.json';
import { ALPHABET } from '../../../sandbox/operator/appSettings';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { TranslationLoader } from '../../core/translations/TranslationLoader';
import { translate } from '../../core/translations/translate';
import { pause } from '../../core/values/pause';
import type { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { lateAnswer } from '../../testing/lateAnswer';
import { followLanguage } from './followLanguage';
import { loadAppConfig } from './loadAppConfig';
import { readAnalyticsOptions } from './readAnalyticsOptions';

/** The files that the server has; for every other address it sends the app's page, as some do. */
let files: Record<string, unknown>;

beforeEach(() => {
  vi.stubGlobal('location', { origin: 'https://yondo.example' });
  vi.stubGlobal('document', { documentElement: {} });
  // The leading slash is cut to find the key in `files`. A string is sent as it is, so that broken
  // JSON can be served, and anything else is serialised. A missing file also gets status 200: only
  // its type and body tell it apart.
  vi.stubGlobal('fetch', async (path: string) => {
    const file = files[path.slice(1)];
    const type = file === undefined ? 'text/html' : 'application/json';
    const body = typeof file === 'string' ? file : JSON.stringify(file);
    return new Response(body ?? '<!doctype html>', { headers: { 'content-type': type } });
  });
});
afterEach(() => vi.unstubAllGlobals());

it('takes the first configuration that exists', async () => {
  files = {
    'configs/app.json': { baseUrl: 'https://last.example', apiUrl: '/api' },
    'configs/release/app.json': {
      baseUrl: '',
      apiUrl: '/v1',
      alphabet: ALPHABET,
      uid: { assetUrl: '/services/' },
    },
  };
  const { config } = await loadAppConfig(new MemoryJsonStore());
  expect(config.apiBaseUrl).toBe('https://yondo.example/v1');
  expect(config.text('uid.assetUrl')).toBe('/services/');
  expect([config.appVersionName, config.defaultLang, config.text('uid.none.more', '-')]).toEqual([
    'NERIOI',
    'fr',
    '-',
  ]);
});

it('takes addresses as people copy them', async () => {
  const address = 'https://corvane.example/';
  files = {
    'configs/app.json': { baseUrl: address, apiUrl: 'api/', alphabet: ALPHABET, batch: { url: address } },
  };
  const { config } = await loadAppConfig(new MemoryJsonStore());
  expect([config.serverBaseUrl, config.apiBaseUrl, config.address('batch.url')]).toEqual([
    'https://corvane.example',
    'https://corvane.example/api',
    'https://corvane.example',
  ]);
});

// The complaint need only be a part of the message. The doubled sign keeps the alphabet's length
// and puts a 7 at both ends; the case without JSON also shows that the file's place is named
// before the parser's words.
it.each([
  ['no address', { apiUrl: '/api' }, '"baseUrl"'],
  ['no path', { baseUrl: 'https://a.example' }, '"apiUrl"'],
  ['no alphabet', { baseUrl: '', apiUrl: '/api' }, '"alphabet"'],
  ['an alphabet with a sign twice', { ...example, alphabet: `7${ALPHABET.slice(1, -1)}7` }, '"alphabet"'],
  ['no JSON', 'baseUrl: x', 'prod/app.json: Unexpected token'],
])('stops at a configuration with %s instead of trying another', async (_what, file, complaint) => {
  files = {
    'configs/release/prod/app.json': file,
    'configs/app.json': { baseUrl: 'https://last.example', apiUrl: '/api' },
  };
  await expect(loadAppConfig(new MemoryJsonStore())).rejects.toThrow(complaint);
});

it('names the place where operators are told to put the configuration when there is none', async () => {
  files = {};
  await expect(loadAppConfig(new MemoryJsonStore())).rejects.toThrow(
    '/configs/release/prod/app.json is missing',
  );
});

it('starts with the copy of the last visit, and says when the operator has changed something', async () => {
  const phone = new MemoryJsonStore();
  // Once there is a copy, `isOutdated` settles only after a newer file has been stored. Waiting
  // for it here keeps the next start from reading the phone too early.
  const start = async (file: unknown) => {
    files = file ? { 'configs/release/prod/app.json': file } : {};
    const { config, isOutdated } = await loadAppConfig(phone);
    return [config.text('apiKey'), await isOutdated];
  };
  const [old, renewed] = ['old', 'new'].map((apiKey) => ({ ...example, alphabet: ALPHABET, apiKey }));
  expect(await start(old)).toEqual(['old', false]);
  expect(await start(old)).toEqual(['old', false]);
  // No file, no JSON and no `baseUrl`: none of these may replace the copy or announce a change.
  for (const broken of [undefined, 'no JSON', { apiUrl: '/api' }]) {
    expect(await start(broken)).toEqual(['old', false]);
  }
  // A change takes two starts: the first still runs with the old copy while it stores the new
  // file, and the second runs with the new one.
  expect(await start(renewed)).toEqual(['old', true]);
  expect(await start(renewed)).toEqual(['new', false]);

  // If the newer file can't be stored, the answer must be false: a restart would only find the
  // same copy again.
  phone.update = () => Promise.reject(new Error('full'));
  expect(await start(old)).toEqual(['new', false]);
});

it('leaves no failure behind without a network, however late the phone’s database answers', async () => {
  // The fetch fails at once while the copy takes 20 ms. Something must be waiting for the fetch by
  // then, or its rejection goes unhandled, which Vitest counts as a failure.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  const phone = new MemoryJsonStore();
  phone.read = async () => {
    await pause(20);
    return JSON.stringify({ ...example, alphabet: ALPHABET });
  };
  const { isOutdated } = await loadAppConfig(phone);
  expect(await isOutdated).toBe(false);
});

it('takes the newest configuration when the copy lacks what this release asks for', async () => {
  const phone = new MemoryJsonStore();
  // This copy has no alphabet, so it is refused and the fetched file is used in the same start.
  // Nothing is outdated then, although the copy is replaced.
  await phone.update('appConfig', () => JSON.stringify({ baseUrl: '', apiUrl: '/api', apiKey: 'old' }));
  files = { 'configs/release/prod/app.json': { ...example, alphabet: ALPHABET, apiKey: 'new' } };
  const { config, isOutdated } = await loadAppConfig(phone);
  expect([config.text('apiKey'), await isOutdated]).toEqual(['new', false]);
});

it('reads what the analytics service has for this app', async () => {
  const client = (id: string, name: string) => ({
    client_info: { mobilesdk_app_id: id, android_client_info: { package_name: name } },
    api_key: [{ current_key: `key of ${id}` }],
  });
  files = {};
  await expect(readAnalyticsOptions('bw.app')).rejects.toThrow(
    'DefaultFirebaseOptions are not supported for this platform.',
  );
  // The empty entry shows that one without `client_info` is passed over, and the entry for the
  // other app that the name decides, not the position.
  files['configs/release/prod/google-services.json'] = {
    project_info: { project_number: '7', project_id: 'yondo' },
    client: [{}, client('1', 'other.app'), client('2', 'bw.app')],
  };
  await expect(readAnalyticsOptions('no.app')).rejects.toThrow(
    'No firebase config found for this appId: no.app.',
  );
  expect(await readAnalyticsOptions('bw.app')).toMatchObject({
    appId: '2',
    apiKey: 'key of 2',
    projectId: 'yondo',
  });
});

it('speaks the language of the settings, also after a sign-out has emptied them', async () => {
  const storeData = new StoreData(new MemoryJsonStore(), { isAvailable: true } as DeviceVault);
  const settings = new SettingsStore(storeData, 'fr');
  const texts = async () => '{"A": "a"}';
  const loader = new TranslationLoader(storeData, { installed: texts, fetched: async () => undefined }, 'fr');
  await followLanguage(settings, loader);
  expect(loader.localeLanguageCode.value).toBe('fr');

  await settings.saveSettings({ language: 'en' });
  await vi.waitFor(() => expect(document.documentElement.lang).toBe('en'));
  // Emptying the session must not bring back `fr`, the language that both the settings and the
  // loader were given to begin with.
  await storeData.clearSession();
  await vi.waitFor(() => expect(settings.appSettings.language).toBe('en'));
  expect(loader.localeLanguageCode.value).toBe('en');
});

it('comes back to the first language when the other one, which is slow to come, is no longer wanted', async () => {
  const storeData = new StoreData(new MemoryJsonStore(), { isAvailable: true } as DeviceVault);
  const settings = new SettingsStore(storeData, 'fr');
  const english = lateAnswer<string>();
  const installed = async (name: string) => (name === 'en.json' ? english.answer : '{"A": "Oui"}');
  await followLanguage(
    settings,
    new TranslationLoader(storeData, { installed, fetched: async () => undefined }, 'fr'),
  );
  await settings.saveSettings({ language: 'en' });
  await settings.saveSettings({ language: 'fr' });
  // English arrives only after French has been chosen again. The pause gives it time to do harm; a
  // `waitFor` would pass at once, since French is already shown.
  english.send('{"A": "Yes"}');
  await pause(20);
  expect([translate('A'), document.documentElement.lang]).toEqual(['Oui', 'fr']);
});
