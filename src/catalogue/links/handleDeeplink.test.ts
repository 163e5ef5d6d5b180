/*
 * Follows links through handleDeeplink and looks at what comes out: an address for openRoute, a
 * service for the catalogue, or a message that nothing can be shown. The server, the navigation,
 * the dialog and the wait are fakes, while the short-link table, the mini-services and the address
 * functions are the real ones. Each test starts from the same state: no table from the operator,
 * no answer from the server and a customer who is signed in.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { readConfigsFrom } from '../../backend/configValue';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { showUnavailable } from '../../widgets/dialogs/showUnavailable';
import { MiniServices } from '../MiniServices';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { builtInServices } from '../services/builtInServices';
import { handleDeeplink } from './handleDeeplink';

// Vitest moves these calls above the imports, so handleDeeplink gets the fakes although its import
// stands higher up.
vi.mock('../../backend/fetchRemoteConfig', () => ({ fetchRemoteConfig: vi.fn() }));
vi.mock('../../core/navigation/navigation', () => ({ openRoute: vi.fn() }));
vi.mock('../../widgets/dialogs/showUnavailable', () => ({ showUnavailable: vi.fn() }));
// Hands back the work's own promise, so the fetched entry still reaches fetchTargets.
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const config = new AppConfig({ baseUrl: '', apiUrl: '/api', uid: { id: 'platform' } });
const open = vi.fn();
const { REPLACE, FORWARD } = NavDirection;

beforeEach(() => {
  vi.clearAllMocks();
  vi.mocked(fetchRemoteConfig).mockResolvedValue(undefined);
  // FROM_LINK carries this time, hence the hash=7 at the end of the expected queries.
  vi.spyOn(Date, 'now').mockReturnValue(7);
  vi.mocked(openRoute).mockResolvedValue(undefined);
  readConfigsFrom({ valueOf: () => undefined });
  // Without logged: true, a link to a service would be kept for after the sign-in and never reach
  // open.
  container
    .bind(MiniServices, () => new MiniServices(config))
    .bind(ServiceCatalogue, () => ({ open }) as unknown as ServiceCatalogue)
    .bind(StoreData, () => ({ data: { logged: true } }) as unknown as StoreData);
});

const follow = (path: string) => handleDeeplink(new URL(path, 'https://yondo.example'));

// The %26 shows that a value is decoded and encoded again without falling apart at the "&". In the
// third row the link's action=identif replaces the table's action=som.
it.each([
  ['/handle/self-som?x=a%26b', '/self-som?action=som&x=a%26b&hash=7', FORWARD],
  ['/handle/solarkit', '/mini-services/platform/CQL_SOLAR_KIT?hash=7', FORWARD],
  ['/handle/self-som?action=identif', '/self-som?action=identif&hash=7', FORWARD],
  ['/confirm/trx/5', '/confirm/trx/5?hash=7', REPLACE],
  ['/trx/5?a=1', '/trx/5?a=1&hash=7', FORWARD],
])('%s opens %s', async (link, address, direction) => {
  await follow(link);
  expect(vi.mocked(openRoute).mock.calls).toEqual([[address, { direction, staysIfRefused: true }]]);
});

it('opens a service as a tap on it does', async () => {
  await follow('/handle/transfert?amount=500');
  expect(open).toHaveBeenCalledWith(builtInServices.get('ZMY.SERVICES.TRANSFERT'), 'amount=500&hash=7');
});

it('takes the operator’s table in place of its own, and leaves the site for nobody', async () => {
  const targets = {
    transfert: '/agencies/',
    conso: { service: 'TELCO.SERVICES.SUIVI_CONSO' },
    away: '//evil.example',
    odd: 5,
    gone: { service: 'OLD' },
  };
  readConfigsFrom({ valueOf: () => targets as never });
  // The key billers must come last: it isn't in this table and the server gives no answer, so its
  // message is the one without a reason.
  for (const key of ['transfert', 'conso', 'away', 'odd', 'gone', 'billers']) await follow(`/handle/${key}`);
  const addresses = vi.mocked(openRoute).mock.calls.map(([address]) => address);
  expect(addresses).toEqual(['/agencies/?hash=7', '/telco/suivi-conso/?hash=7']);
  expect(showUnavailable).toHaveBeenCalledTimes(4);
  // Nobody has said that there is no such link.
  expect(vi.mocked(showUnavailable).mock.lastCall).toEqual([]);
});

it('asks the operator about a link that came after the table', async () => {
  const value = JSON.stringify({ summer: '/agencies/' });
  vi.mocked(fetchRemoteConfig).mockResolvedValueOnce({ key: 'APP_DEEPLINKS', value, status: null });
  await follow('/handle/summer');
  expect(vi.mocked(openRoute).mock.lastCall?.[0]).toBe('/agencies/?hash=7');
});

it('leaves what is open alone when there is nothing to show', async () => {
  vi.mocked(openRoute).mockRejectedValueOnce(new Error('No page'));
  // A null value counts as an answer, read as an empty table. That makes the key surely unknown,
  // where no answer at all would leave it open.
  vi.mocked(fetchRemoteConfig).mockResolvedValue({ key: 'APP_DEEPLINKS', value: null, status: null });
  for (const link of ['/summer-sale', '/handle/nobody-knows', '/handle/constructor']) await follow(link);
  // Only "/summer-sale" gets as far as a page; the two short links fail at the table.
  expect(openRoute).toHaveBeenCalledOnce();
  expect(vi.mocked(showUnavailable).mock.calls).toEqual([
    ['UNKNOWN_LINK'],
    ['UNKNOWN_LINK'],
    ['UNKNOWN_LINK'],
  ]);
});
