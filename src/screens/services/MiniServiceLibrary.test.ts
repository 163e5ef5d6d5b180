import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MiniServices } from '../../catalogue/MiniServices';
import { AppConfig } from '../../core/AppConfig';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { MiniServiceLibrary } from './MiniServiceLibrary';
import type { PlatformClient } from './PlatformClient';

const record = (code: string, more = {}) => ({ code, name: code, version: '1.0', build: 1, ...more });

let platform: Record<string, unknown>;
let phone: MemoryJsonStore;

beforeEach(() => {
  vi.useFakeTimers();
  phone = new MemoryJsonStore();
  platform = {
    services: [record('FEES', { init: 'a = 1', weight: 7 }), record('GUIDE')],
    libs: [],
    info: { translation: '{"fr": {"HELLO": "Bonjour"}}' },
  };
});
afterEach(() => vi.useRealTimers());

function startApp() {
  const answer = async (path: string) => {
    const given = platform[path];
    if (given === undefined) throw new Error('Status 503');
    return given;
  };
  const menus = new MiniServices(new AppConfig({ baseUrl: 'https://op.example', apiUrl: '/api' }));
  const client = { appId: 'app', read: answer, find: answer } as unknown as PlatformClient;
  const library = new MiniServiceLibrary(client, phone, menus);
  return { library, codes: () => menus.list.value.map(({ code }) => code).join() };
}

it('shows what the platform has, and after a restart without it still the same, start-up scripts included', async () => {
  const first = startApp();
  await first.library.start();
  expect(first.codes()).toBe('FEES,GUIDE');

  platform = {};
  const { library, codes } = startApp();
  await library.start();
  expect(codes()).toBe('FEES,GUIDE');
  expect(library.translation).toEqual({ fr: { HELLO: 'Bonjour' } });
  expect(await library.findMiniService('FEES')).toMatchObject({ init: 'a = 1', weight: 7 });
});

it('leaves out what it can’t read, on the phone too', async () => {
  await phone.update('app_pages', () => 'damaged');
  platform.services = [record('FEES'), { name: 'no code' }];
  const { library, codes } = startApp();
  await library.start();
  expect(codes()).toBe('FEES');
});

it('shows the services although the texts and the script libraries don’t come', async () => {
  platform.info = platform.libs = new Promise(() => {});
  const { library, codes } = startApp();
  const started = library.start();
  await vi.advanceTimersByTimeAsync(3000);
  await started;
  expect(codes()).toBe('FEES,GUIDE');
});

it('finds what has been published while the app was open', async () => {
  const { library, codes } = startApp();
  await library.start();
  platform.services = [record('FEES', { build: 2 }), record('NEW')];
  await library.start();
  expect(codes()).toBe('FEES,GUIDE');
  vi.advanceTimersByTime(60_000);
  void library.start();
  await vi.waitFor(() => expect(codes()).toBe('FEES,NEW'));
  expect(await library.findMiniService('FEES')).toMatchObject({ build: 2 });
});

it('asks for the pages of a service once, and for a page that it doesn’t know', async () => {
  const { library } = startApp();
  platform['FEES/pages'] = [record('FEES_PAY')];
  await library.loadPages('FEES');
  platform['FEES/pages'] = undefined;
  await library.loadPages('FEES');
  expect(await library.findMiniService('FEES_PAY')).toMatchObject({ name: 'FEES_PAY' });

  platform['services/HIDDEN'] = record('HIDDEN');
  platform['services/GONE'] = null;
  expect(await library.findMiniService('HIDDEN')).toMatchObject({ code: 'HIDDEN' });
  expect(await library.findMiniService('GONE')).toBeNull();
  await expect(library.findMiniService('UNSURE')).rejects.toThrow('503');
});
