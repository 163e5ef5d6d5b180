// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { AppInfoService } from './AppInfoService';
import { MemoryJsonStore } from './JsonStore';
import { openAnyApp, openOutside, outsideHooks } from './openOutside';
import { isSameSite } from './ownSite';
import { readDevice } from './readDevice';
import { forgetInAllTabs, rememberInTab, takeFromTab } from './tabMemory';

it('keeps one device id for good, also on a full device, and has one when nothing can be stored', async () => {
  const store = new MemoryJsonStore();
  const service = new AppInfoService(store);
  const first = await service.loadAppInfo();

  expect(first.uuid).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  expect(service.cachedAppInfo).toBe(first);
  expect((await new AppInfoService(store).loadAppInfo()).uuid).toBe(first.uuid);

  store.update = () => Promise.reject(new Error('refused'));
  expect((await new AppInfoService(store).loadAppInfo()).uuid).toBe(first.uuid);
  store.values.clear();
  expect((await new AppInfoService(store).loadAppInfo()).uuid).toMatch(/^.{36}$/);
});

it('a tab knows things once, and only until somebody has signed out in any tab', () => {
  rememberInTab('page', '/zmy/?to=71 00');
  expect([takeFromTab('page'), takeFromTab('page')]).toEqual(['/zmy/?to=71 00', null]);
  rememberInTab('page', '/zmy/');
  forgetInAllTabs();
  expect(takeFromTab('page')).toBeNull();
});

it.each([
  ['Mozilla/5.0 (Linux; Android 9; SM-J260F Build/PPR1) AppleWebKit/537.36', '9', 'SM-J260F'],
  ['Mozilla/5.0 (Linux; Android 10; K) AppleWebKit/537.36 Chrome/120.0 Mobile', '10', 'K'],
  ['Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36', '', ''],
])('knows the phone from %s', async (userAgent, version, model) => {
  expect(await readDevice({ userAgent })).toEqual({ version, model, manufacturer: '' });

  const getHighEntropyValues = async () => ({ platformVersion: '14.0.0', model: 'SM-A135F' });
  const asked = await readDevice({ userAgent, userAgentData: { getHighEntropyValues } });
  expect(asked).toMatchObject({ version: '14.0.0', model: 'SM-A135F' });
});

it.each([
  ['https://corvane.example/offers', true, true],
  ['tel:*123%23', true, true],
  ['market://details?id=bw.corvane.yondo', true, true],
  ['geo:-24.65,25.91', false, true],
  ['intent://pay#Intent;end', false, true],
  ['javascript:alert(1)', false, false],
  ['JavaScript:alert(1)', false, false],
  [' java\nscript:alert(1)', false, false],
  ['data:text/html,hi', false, false],
  ['file:///sdcard/a.pdf', false, false],
  ['//other.example', false, false],
  ['/home', false, false],
])('opens %j outside: %s, in any app: %s', async (link, forAll, forPagesOfOurs) => {
  const opened = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {});

  const openings = [await openOutside(link), await openAnyApp(link)];
  expect(openings.map((opening) => opening === 'opened')).toEqual([forAll, forPagesOfOurs]);
  expect(opened).toHaveBeenCalledTimes(Number(forAll) + Number(forPagesOfOurs));
  opened.mockRestore();
});

it('asks for a tap where the last one is too long ago for the browser', async () => {
  const opened = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {});
  vi.stubGlobal('navigator', { userActivation: { isActive: false } });
  let tap = () => {};
  vi.spyOn(outsideHooks, 'askForTap').mockImplementation(async (_link, open) => {
    tap = open;
    return true;
  });
  await openOutside('https://corvane.example');
  expect(opened).not.toHaveBeenCalled();
  tap();
  expect(opened).toHaveBeenCalledOnce();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

it.each([
  ['https://corvane.example', true],
  ['https://corvane.example?x=1', true],
  [' HTTPS://Corvane.Example:443/home', true],
  ['http://corvane.example/', false],
  ['https://corvane.example.evil.example/', false],
  ['https://corvane.example@evil.example/', false],
  ['//corvane.example/', false],
  ['/home', false],
])('%j lies on the same site: %s', (link, isSame) => {
  expect(isSameSite(link, 'https://corvane.example/v1')).toBe(isSame);
});
