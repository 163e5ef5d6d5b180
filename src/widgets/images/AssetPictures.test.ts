import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppConfig } from '../../core/AppConfig';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { AssetPictures } from './AssetPictures';

const DAY_MS = 24 * 60 * 60 * 1000;
const config = new AppConfig({ baseUrl: 'https://op.example', apiUrl: '/api' });
const server = vi.fn(async (_url: string) => new Response('picture'));
let phone: MemoryJsonStore;

beforeEach(() => {
  phone = new MemoryJsonStore();
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.stubGlobal('fetch', server);
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.clearAllMocks();
});

const startApp = () => new AssetPictures(config, phone);

async function startLater(days: number): Promise<AssetPictures> {
  vi.setSystemTime(Date.now() + days * DAY_MS);
  return startApp();
}

it('downloads a picture once, also for two who ask together and after a restart', async () => {
  const pictures = startApp();
  const [one, other] = await Promise.all([pictures.addressOf('7.jpg'), pictures.addressOf('7.jpg')]);
  expect(one).toMatch(/^blob:/);
  expect(other).toBe(one);
  expect(await startApp().addressOf('7.jpg')).toMatch(/^blob:/);
  expect(server.mock.calls).toEqual([['https://op.example/v1/display/7.jpg?cd=3&cu=DAYS']]);
});

it('downloads it anew when it has been on the phone for more than a month', async () => {
  await startApp().addressOf('7.jpg');
  await (await startLater(1)).addressOf('7.jpg');
  await (await startLater(30)).addressOf('7.jpg');
  expect(server).toHaveBeenCalledTimes(1);
  await (await startLater(1)).addressOf('7.jpg');
  expect(server).toHaveBeenCalledTimes(2);
});

it('keeps nothing of a refusal, and tries again', async () => {
  server
    .mockResolvedValueOnce(new Response('', { status: 404 }))
    .mockResolvedValueOnce(new Response('<h1>Wi-Fi</h1>', { headers: { 'content-type': 'text/html' } }))
    .mockRejectedValueOnce(new TypeError('offline'));
  const pictures = startApp();
  for (let failure = 0; failure < 3; failure++) expect(await pictures.addressOf('7.jpg')).toBeNull();
  expect(await pictures.addressOf('7.jpg')).toMatch(/^blob:/);
});

it('shows pictures on a phone that can store nothing', async () => {
  phone.update = () => Promise.reject(new Error('full'));
  expect(await startApp().addressOf('7.jpg')).toMatch(/^blob:/);
});

it('knows a drawing by its name, whatever the server calls it', async () => {
  const show = vi.spyOn(URL, 'createObjectURL');
  server.mockImplementation(async () => new Response('<svg/>', { headers: { 'content-type': 'x/y' } }));
  for (const name of ['bank.svg', 'https://op.example/bank.SVG?v=2', 'svg.png'])
    await startApp().addressOf(name);
  expect(show.mock.calls.map(([picture]) => (picture as Blob).type)).toEqual([
    'image/svg+xml',
    'image/svg+xml',
    'x/y',
  ]);
  show.mockRestore();
});

it('asks the server for nothing outside its folder', async () => {
  const pictures = startApp();
  expect(pictures.assetDisplayUrl('icons/a b?.svg')).toBe(
    'https://op.example/v1/display/icons/a%20b%3F.svg?cd=3&cu=DAYS',
  );
  expect(await pictures.addressOf('icons/../../admin')).toBeNull();
  expect(server).not.toHaveBeenCalled();
});
