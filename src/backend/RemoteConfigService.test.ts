import { effect } from '@preact/signals';
import { beforeEach, expect, it, vi } from 'vitest';
import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import type { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { lateAnswer } from '../testing/lateAnswer';
import { ApiClient, type Query } from './ApiClient';
import type { ConfigKinds } from './config/configKinds';
import { configValue } from './configValue';
import { RemoteConfigService } from './RemoteConfigService';

type Values = Record<string, unknown>;

/** What the back end sends at the start, and what it knows when asked. */
let defaults: Values;
let known: Values;
let store: MemoryJsonStore;
const getJson = vi.fn(async (path: string, { query = {} }: { query?: Query } = {}) =>
  path === '/configs' ? rows(known, String(query.key).split(',')) : rows(defaults),
);

function rows(values: Values, keys = Object.keys(values)) {
  return keys.filter((key) => key in values).map((key) => ({ key, value: values[key], status: 'ACTIVE' }));
}

async function start(): Promise<RemoteConfigService> {
  const service = new RemoteConfigService(new StoreData(store, { isAvailable: false } as DeviceVault));
  await service.loadRemoteConfigs();
  return service;
}

/** Lets the questions that reading has raised be asked and answered. */
const answers = () => new Promise((resolve) => setTimeout(resolve, 20));
const questions = () =>
  getJson.mock.calls.filter(([path]) => path === '/configs').map(([, sent]) => sent?.query);

beforeEach(() => {
  defaults = {};
  known = {};
  store = new MemoryJsonStore();
  getJson.mockClear();
  container.bind(ApiClient, () => ({ getJson }) as unknown as ApiClient);
});

it.each<[keyof ConfigKinds, unknown, unknown]>([
  ['text', '00-00', '00-00'],
  ['integer', '8', 8],
  ['integer', 'abc', undefined],
  ['integer', '8.5', undefined],
  ['integer', '', undefined],
  ['number', '8.5', 8.5],
  ['boolean', 'Enabled', true],
  ['boolean', 'ON', true],
  ['boolean', 'yes', false],
  ['boolean', '1', false],
  ['list', '[1,"a"]', [1, 'a']],
  ['list', '{"a":1}', undefined],
  ['map', '{"a":1}', { a: 1 }],
  ['map', '[1]', undefined],
  ['map', 'no JSON', undefined],
  ['amounts', '["5",10,"x"]', [5, 10, null]],
  ['textMaps', '[{"id":1,"label":"Famille"}]', [{ id: '1', label: 'Famille' }]],
  ['textMap', '{"a":1}', undefined],
  ['numberMap', '{"lat":"-24.65","lng":25.9}', { lat: -24.65, lng: 25.9 }],
  [
    'corridors',
    '[{"indicative":"233","country":"GH"},{"initial":"223","country":"ml","key":"M","currency":["XOF"]}]',
    [
      { initial: '233', countryName: 'gh', country: 'gh', key: 'TRANSGH', currencies: [] },
      { initial: '223', countryName: 'Mali', country: 'ml', key: 'M', currencies: ['XOF'] },
    ],
  ],
  ['corridors', '[{"country":"gh"}]', undefined],
  ['corridors', '[{"initial":"","country":"cd","currencies":["CDF"]}]', undefined],
])('reads as %s: %j', async (kind, value, expected) => {
  defaults = { PATTERN: value };
  await start();

  expect(configValue('PATTERN', kind)).toEqual(expected);
});

it('answers with the default at once, and asks once for all that a page has missed', async () => {
  known = { APP_THEMES: '[1]', USER_NORMAL: 'SUBSCRIBER' };
  await start();
  const drawn: unknown[] = [];
  const stop = effect(() => {
    drawn.push([configValue('APP_THEMES', 'list', []), configValue('USER_NORMAL', 'text', '')]);
  });
  await answers();
  stop();

  expect(drawn).toEqual([
    [[], ''],
    [[1], 'SUBSCRIBER'],
  ]);
  expect(questions()).toEqual([{ key: 'APP_THEMES,USER_NORMAL' }]);
});

it('asks for what the first answer lacks, though it was read while that one was on its way', async () => {
  defaults = { OTHER: 'x' };
  known = { PIN_P2P: 'true' };
  const isStarted = start();
  expect(configValue('PIN_P2P', 'boolean')).toBeUndefined();
  await isStarted;
  await answers();
  expect(questions()).toEqual([{ key: 'PIN_P2P' }]);
  expect(configValue('PIN_P2P', 'boolean')).toBe(true);
});

it('asks anew in another language, and shows what it has until then, but nothing that comes too late', async () => {
  known = { SELF_CGU: 'Conditions' };
  const service = await start();
  const drawn: unknown[] = [];
  const stop = effect(() => {
    drawn.push(configValue('SELF_CGU', 'text', ''));
  });
  service.followLanguage('fr');
  await answers();
  defaults = { MSISDN_LENGTH: '9' };
  known = { SELF_CGU: 'Terms' };
  service.followLanguage('en');
  await answers();
  const late = lateAnswer();
  getJson.mockReturnValueOnce(Promise.resolve([])).mockReturnValueOnce(late.answer as never);
  service.followLanguage('fr');
  configValue('SELF_CGU', 'text');
  await answers();
  service.followLanguage('en');
  configValue('SELF_CGU', 'text');
  await answers();
  late.send(rows({ SELF_CGU: 'Conditions' }));
  await answers();
  stop();
  expect(drawn.filter((text, place) => text !== drawn[place - 1])).toEqual(['', 'Conditions', 'Terms']);
});

it('does not ask without end for a value that stays unreadable or unknown', async () => {
  known = { MSISDN_LENGTH: 'eight' };
  await start();
  const stop = effect(() => {
    configValue('MSISDN_LENGTH', 'integer', 8);
    configValue('NOBODY_KNOWS', 'text', '');
  });
  const clock = vi.spyOn(performance, 'now');
  for (let minutes = 0; minutes < 6; minutes += 2) {
    clock.mockReturnValue(minutes * 60_000);
    configValue('NOBODY_KNOWS', 'text', '');
    await answers();
  }
  clock.mockRestore();
  stop();

  expect(questions()).toHaveLength(1);
});

it('one bad row hides no other, and a page may be opened before any answer', async () => {
  defaults = { CORRIDORS: null, PACKAGE_NAME: 'bw.corvane.yondo', NOT_OURS: 'x' };
  await start();

  expect(configValue('PACKAGE_NAME', 'text')).toBe('bw.corvane.yondo');
  expect(configValue('CORRIDORS', 'corridors', [])).toEqual([]);
  expect(configValue('NOT_OURS', 'text')).toBeUndefined();
});

it('forgets what the operator has deleted, and nothing when no answer comes', async () => {
  const read = () => [configValue('MSISDN_LENGTH', 'integer', 8), configValue('APP_THEMES', 'text', 'none')];
  defaults = { MSISDN_LENGTH: '9' };
  known = { APP_THEMES: 'blue', MSISDN_LENGTH: '9' };
  await start();
  read();
  await answers();
  expect(read()).toEqual([9, 'blue']);

  const refusals = [Promise.reject(new Error('offline')), Promise.resolve({ message: 'No list' })];
  for (const refusal of refusals) {
    getJson.mockReturnValueOnce(refusal as never);
    await start();
    await answers();
    expect(read()).toEqual([9, 'blue']);
  }

  // What the start's answer lacks may still be had by its name: until that is known, the value stays.
  defaults = {};
  await start();
  expect(read()).toEqual([9, 'blue']);
  await answers();
  expect(read()).toEqual([9, 'blue']);
  known = { APP_THEMES: 'blue' };
  await start();
  read();
  await answers();
  expect(read()).toEqual([8, 'blue']);
  known = {};
  await answers();
  await start();
  read();
  await answers();
  expect(read()).toEqual([8, 'none']);
});

it('keeps no empty copy of a start without network', async () => {
  getJson.mockRejectedValueOnce(new Error('offline'));
  await start();

  expect(store.values.has('NERIO_CONFIGS')).toBe(false);
});

it('keeps no PIN on the phone, whoever asks for it', async () => {
  known = { DEFAULT_ZMX_PIN: '1234' };
  await start();
  configValue('DEFAULT_ZMX_PIN');
  await answers();
  expect(configValue('DEFAULT_ZMX_PIN')).toBe('1234');
  expect(store.values.get('NERIO_CONFIGS')).toEqual({});
});

it("starts from the last visit's copy while the network is slow", async () => {
  defaults = { MSISDN_LENGTH: '9' };
  await start();
  expect(store.values.get('NERIO_CONFIGS')).toEqual({ MSISDN_LENGTH: '9' });

  getJson.mockImplementationOnce(() => new Promise(() => {}));
  await start();
  expect(configValue('MSISDN_LENGTH', 'integer', 8)).toBe(9);
  expect(configValue('MSISDN_LENGTH')).toBe(9);
  await answers();
  expect(questions()).toEqual([]);
});
