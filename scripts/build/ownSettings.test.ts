import { createECDH } from 'node:crypto';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';
import { expect, onTestFinished, test, vi } from 'vitest';
import example from '../../docs/app.json';
import { ALPHABET } from '../../sandbox/operator/appSettings';
import { firstLanguage, ownSettings } from './ownSettings';

test('a build takes in the operator’s files in place of the demo’s, but none that the app can’t use', async () => {
  const [folder, outDir] = ['settings', 'build'].map((name) => mkdtempSync(join(tmpdir(), `yondo-${name}-`)));
  onTestFinished(() => {
    vi.unstubAllEnvs();
    for (const each of [folder, outDir]) rmSync(each!, { recursive: true });
  });
  const buildWith = (name: string, content: object) => {
    writeFileSync(join(folder!, name), JSON.stringify(content));
    return build({
      configFile: false,
      mode: 'release',
      logLevel: 'silent',
      plugins: [ownSettings(folder)],
      build: { outDir, emptyOutDir: true, rolldownOptions: { input: 'public/notifications.js' } },
    });
  };
  const taken = (name: string) => readFileSync(join(outDir!, 'configs/release/prod', name), 'utf8');

  const analytics = (app: string) => ({
    project_info: { project_id: 'ours' },
    client: [{ client_info: { android_client_info: { package_name: app } } }],
  });
  // The test runner sets one.
  vi.stubEnv('BUILD_NUMBER', '');
  await expect(buildWith('google-services.json', analytics('bw.other'))).rejects.toThrow('bw.corvane.yondo');
  vi.stubEnv('BUILD_NUMBER', '112');
  await expect(buildWith('google-services.json', analytics('bw.corvane.yondo'))).rejects.toThrow(
    'app.json is missing',
  );
  vi.stubEnv('BUILD_NUMBER', '');
  await buildWith('google-services.json', analytics('bw.corvane.yondo'));
  expect(taken('google-services.json')).toContain('ours');

  const pair = createECDH('prime256v1');
  pair.generateKeys();
  const [publicKey, privateKey] = [pair.getPublicKey('base64url'), pair.getPrivateKey('base64url')];
  const batch = { publicKey };
  const platformSigns = `${ALPHABET.replace(/\W/g, '')} _`;
  const uid = {
    url: 'https://yondo.corvane.bw/platform',
    id: 'yondo',
    secret: 'theirs',
    alphabet: platformSigns,
  };
  const maps = { tiles: 'https://{s}.corvane.bw/{z}/{x}/{y}.png' };
  const needed = { baseUrl: '', apiUrl: '/api', apiKey: 'ours', alphabet: ALPHABET };
  const settings = { ...needed, defaultLang: 'en', batch, uid, maps };
  const wrong: [object, string][] = [
    [example, 'baseUrl, apiKey, alphabet, linePin, dimelo.url, batch.android, '],
    [{ ...settings, maps: { url: 'https://maps.example' } }, 'still to be filled in: maps.url'],
    [{ ...settings, baseUrl: 'yondo.corvane.bw' }, '"baseUrl" has to be an address'],
    [{ ...settings, baseUrl: 'https://yondo.corvane.bw/api' }, 'the path belongs into "apiUrl"'],
    [{ ...settings, apiUrl: 'https://yondo.corvane.bw/api' }, '"apiUrl" has to be a path'],
    [{ ...settings, apiKey: '', uid: { ...uid, secret: '' } }, 'still missing: apiKey, uid.secret'],
    [{ ...settings, dimelo: 'https://yondo.corvane.bw/chat' }, '"dimelo" has to be a group'],
    [{ ...settings, linePin: 8695 }, '"linePin" has to be a text'],
    [{ ...settings, uid: { alphabet: platformSigns.slice(1) } }, '"uid.alphabet"'],
    [{ ...settings, uid: { url: 'http://yondo.corvane.bw/platform' } }, '"uid.url" has to be an address'],
    [{ ...settings, alphabet: ALPHABET.slice(1) }, '"alphabet"'],
    [{ ...settings, batch: { publicKey: privateKey } }, '"batch.publicKey"'],
    [{ ...settings, batch: { publicKey: `${publicKey} ${privateKey}` } }, '"batch.publicKey"'],
    [{ ...settings, defaultLang: 'EN' }, '"defaultLang"'],
  ];
  for (const [file, complaint] of wrong) await expect(buildWith('app.json', file)).rejects.toThrow(complaint);
  await buildWith('app.json', settings);
  expect(taken('app.json')).toContain(ALPHABET);
  expect(['release', 'production'].map((mode) => firstLanguage(mode, folder))).toEqual(['en', 'fr']);
});
