import { beforeEach, expect, test, vi } from 'vitest';
import type { ApiClient } from '../../backend/ApiClient';
import { StoreData } from '../../core/StoreData';
import { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { FavoritesRepository } from './FavoritesRepository';

const item = (key: string, value: string) => ({ key, value, name: `Name ${value}`, extra: null });
const CASHOUT = 'FAVS.SERVICE.CASHOUT';
const MERCHANTS = 'FAVS.SERVICE.MERCHANTS';

const api = { getJson: vi.fn(), postJson: vi.fn(), putJson: vi.fn(), deleteJson: vi.fn() };
let storeData: StoreData;
let favorites: FavoritesRepository;

beforeEach(() => {
  for (const call of Object.values(api)) call.mockReset();
  storeData = new StoreData(new MemoryJsonStore(), new DeviceVault());
  favorites = new FavoritesRepository(api as unknown as ApiClient, storeData);
});

test('each list keeps a copy of its own, which serves while the back end is away or talks nonsense', async () => {
  api.getJson.mockImplementation(async (_path, { query }) => [item(query.code, '1')]);
  await Promise.all([favorites.loadFavorites(CASHOUT), favorites.loadFavorites(MERCHANTS)]);
  expect(storeData.data.FAVS).toEqual({
    SERVICE: { CASHOUT: [item(CASHOUT, '1')], MERCHANTS: [item(MERCHANTS, '1')] },
  });

  for (const answer of [Promise.reject(new Error('no network')), { message: 'x' }, [{ value: '2' }]]) {
    api.getJson.mockReturnValueOnce(Promise.resolve(answer));
    expect(await favorites.loadFavorites(CASHOUT)).toEqual([item(CASHOUT, '1')]);
  }
  expect(favorites.hasCachedEntry('QR_CODES')).toBe(false);
  api.getJson.mockRejectedValueOnce(new Error('no network'));
  await expect(favorites.loadFavorites('QR_CODES')).rejects.toThrow('no network');
  // That there are none is an answer, too.
  api.getJson.mockResolvedValueOnce([]).mockRejectedValueOnce(new Error('no network'));
  await favorites.loadFavorites('QR_CODES');
  expect(await favorites.loadFavorites('QR_CODES')).toEqual([]);
});

test('a number or a code that is kept under itself has no name', async () => {
  const kept = (value: string, name: string) => ({ key: CASHOUT, value, name });
  api.getJson.mockResolvedValue([
    kept('123456', '12-34-56'),
    kept('71000002', '+26771000002'),
    kept('654321', 'Kiosque 654321'),
  ]);
  const names = (await favorites.loadFavorites(CASHOUT)).map(({ name }) => name);
  expect(names).toEqual(['', '', 'Kiosque 654321']);
});

test('with refresh the copy comes at once and the new list the next time', async () => {
  api.getJson.mockResolvedValue([item('QR_CODES', '2')]);
  await storeData.keepForCustomer({ QR_CODES: JSON.stringify([item('QR_CODES', '1')]) });
  const load = () => favorites.loadFavorites('QR_CODES', { refresh: true });
  expect(await load()).toEqual([item('QR_CODES', '1')]);
  await vi.waitFor(async () => expect(await load()).toEqual([item('QR_CODES', '2')]));
});

test('a new choice replaces the list, or changes nothing', async () => {
  const chosen = [item('HOME.FAV_SERVICES', '1'), item('HOME.FAV_SERVICES', '2')];
  api.postJson.mockResolvedValueOnce(chosen).mockRejectedValueOnce(new Error('refused'));
  await favorites.bulkAddFavorites('HOME.FAV_SERVICES', chosen);
  await expect(favorites.bulkAddFavorites('HOME.FAV_SERVICES', [])).rejects.toThrow('refused');
  expect(favorites.readLocalFavorites('HOME.FAV_SERVICES')).toEqual(chosen);
});

test('a new name changes nothing else', async () => {
  const shop = { ...item(MERCHANTS, '12'), extra: { agentCode: '7' } };
  api.putJson.mockImplementation(async (_path, sent) => [sent]);
  await favorites.renameFavorite(shop, 'Shop');
  expect(api.putJson).toHaveBeenCalledWith(`/favorites/${MERCHANTS}`, { ...shop, name: 'Shop' });
  expect(favorites.readLocalFavorites(MERCHANTS)).toEqual([{ ...shop, name: 'Shop' }]);
});

test.each([
  ['FAVS.SERVICE.ZMY_TRANSFERT', '71 00 00 04', '71000004'],
  ['FAVS.SERVICE.ZMY_TRANSFERT', '+267 71-00-00-04', '71000004'],
  ['FAVS.SERVICE.ZMY_TRANSFERT', '00233 20 123 4567', '+233201234567'],
  ['FAVS.SERVICES.VOICEFIX', '+267 391 23 45', '3912345'],
  [CASHOUT, '01-23-45', '012345'],
  [MERCHANTS, '(+267) 71 90 02 00', '71900200'],
  ['FAVS_SERVICE_STANDARD_BANK', '1234 5678-90', '1234567890'],
  ['FAVS_SERVICE_NETTORA', 'QB 12 34', 'QB1234'],
  ['FAVS.SERVICE.SUIVI_CONSO_FIXE', 'naledi-kgosi', 'naledi-kgosi'],
  ['QR_CODES', '71 00 00 04', '71 00 00 04'],
])('%s keeps "%s" as %s', async (key, typed, kept) => {
  api.postJson.mockImplementation(async (_path, sent) => [sent]);
  await favorites.addFavorite(item(key, typed));
  expect(favorites.readLocalFavorites(key).map(({ value }) => value)).toEqual([kept]);
  expect(api.deleteJson).not.toHaveBeenCalled();
});

test('what an earlier release kept as it was typed stands once, and is renamed and deleted in all its spellings', async () => {
  const KEY = 'FAVS.SERVICE.ZMY_TRANSFERT';
  const kept = (value: string, name: string) => ({ key: KEY, value, name, extra: null });
  let rows = [kept('71000004', ''), kept('71000002', 'Thabo'), kept('71 00 00 04', 'Kabo')];
  api.getJson.mockImplementation(async () => rows);
  api.postJson.mockImplementation(async (_path, sent) => {
    rows = [sent, ...rows.filter(({ value }) => value !== sent.value)];
    return rows;
  });
  api.deleteJson.mockImplementation(async (path: string) => {
    rows = rows.filter(({ value }) => !path.endsWith(`/${encodeURIComponent(value)}`));
    return rows;
  });
  const [kabo, thabo] = await favorites.loadFavorites(KEY);
  expect([kabo, thabo].map((it) => [it?.value, it?.name])).toEqual([
    ['71000004', 'Kabo'],
    ['71000002', 'Thabo'],
  ]);
  await favorites.renameFavorite(kabo!, 'Kabo M.');
  expect(rows).toEqual([kept('71000004', 'Kabo M.'), kept('71000002', 'Thabo')]);

  rows = [kept('71000004', ''), kept('71000002', 'Thabo'), kept('71 00 00 04', 'Kabo')];
  await favorites.loadFavorites(KEY);
  expect(await favorites.deleteFavorite(KEY, '71000004')).toEqual([kept('71000002', 'Thabo')]);
});

test.each(['settings', 'msisdn', 'settings.theme', '__proto__', '__proto__.x', 'constructor.x', 'NEW'])(
  'a list called "%s" takes the place of nothing else',
  async (key) => {
    await storeData.keepForCustomer({ msisdn: '71', settings: { theme: 'BLUE' } });
    const before = { ...storeData.data };
    api.getJson.mockResolvedValue(key === 'NEW' ? [] : [item(key, '1')]);
    await favorites.loadFavorites(key);
    expect({ ...storeData.data }).toEqual(before);
    expect(({} as { x?: unknown }).x).toBeUndefined();
  },
);

test('a deletion names one list and one favourite, whatever they contain; its failure reaches the caller', async () => {
  api.deleteJson.mockResolvedValueOnce([item(CASHOUT, '2')]);
  expect(await favorites.deleteFavorite(CASHOUT, '../+267 71/1')).toEqual([item(CASHOUT, '2')]);
  expect(api.deleteJson).toHaveBeenCalledWith(`/favorites/${CASHOUT}/..%2F%2B267%2071%2F1`);

  api.deleteJson.mockRejectedValueOnce(new Error('refused'));
  await expect(favorites.deleteFavorite(CASHOUT, '2')).rejects.toThrow('refused');
  expect(favorites.readLocalFavorites(CASHOUT)).toEqual([item(CASHOUT, '2')]);
});

test('an answer that was asked for before a deletion does not bring the favourite back', async () => {
  let send = (_list: unknown) => {};
  api.getJson.mockReturnValueOnce(new Promise((resolve) => (send = resolve)));
  const late = favorites.loadFavorites(CASHOUT);
  api.deleteJson.mockResolvedValueOnce([item(CASHOUT, '2')]);
  await favorites.deleteFavorite(CASHOUT, '1');
  send([item(CASHOUT, '1'), item(CASHOUT, '2')]);
  expect(await late).toEqual([item(CASHOUT, '2')]);
  expect(favorites.readLocalFavorites(CASHOUT)).toEqual([item(CASHOUT, '2')]);
});
