/*
 * Runs a real ServiceCatalogue over a store in memory and checks what a tap or an address leads
 * to: a route, an explanation or nothing. Routing and the refusals are mocked, so the outcome is
 * read from their calls. Each test starts with an empty table of states, and setState puts one
 * with a single service in its place.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { container } from '../core/Container';
import { NavDirection, RouteNotFoundError } from '../core/navigation/Navigator';
import { openRoute } from '../core/navigation/navigation';
import { StoreData } from '../core/StoreData';
import type { AppInfoService } from '../platform/AppInfoService';
import { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { TEST_PHONE } from '../testing/testPhone';
import { openService } from './openService';
import * as refusals from './refusals';
import { ServiceCatalogue } from './ServiceCatalogue';
import { serviceOf } from './services/builtInServices';
import { ServiceStates } from './states/ServiceStates';

vi.mock('../core/navigation/navigation', () => ({ openRoute: vi.fn() }));
vi.mock('../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('./refusals', () => ({ sayUnavailable: vi.fn(), sayNotForClass: vi.fn(), offerUpdate: vi.fn() }));

const CASHOUT = serviceOf('ZMY.SERVICES.CASHOUT');
const CREDIT_TRANSFER = serviceOf('TELCO.SERVICES.P2P');

let storeData: StoreData;
let catalogue: ServiceCatalogue;

beforeEach(() => {
  vi.clearAllMocks();
  // Clearing the mocks forgets their calls but not what they answer: the rejection that one test
  // sets would otherwise last into the next ones.
  vi.mocked(openRoute).mockResolvedValue(undefined);
  storeData = new StoreData(new MemoryJsonStore(), new DeviceVault());
  storeData.liveState.setLiveValue('servicesState', {});
  const appInfo = { loadAppInfo: async () => TEST_PHONE } as AppInfoService;
  catalogue = new ServiceCatalogue(storeData, new ServiceStates(storeData), appInfo);
  container.bind(ServiceCatalogue, () => catalogue);
});

const setState = (id: string, state: object) =>
  storeData.liveState.setLiveValue('servicesState', { [id]: state });

describe('a tap on a service', () => {
  it('opens its page, a tab’s page as a new root', async () => {
    await catalogue.open(CASHOUT, 'amount=5');
    await catalogue.open(serviceOf('BOTTOM_NAVBAR.SHOP'));
    expect(vi.mocked(openRoute).mock.calls).toEqual([
      ['/zmy/cashout', expect.objectContaining({ query: 'amount=5', direction: NavDirection.FORWARD })],
      ['/marketplace/', expect.objectContaining({ direction: NavDirection.ROOT })],
    ]);
  });

  // Each row has the raw entry of the table, the refusal expected and its arguments. The raw key
  // is forbidenVersions, while the catalogue reads forbiddenVersions. An entry without an alert is
  // explained with an empty text. The last row needs a TEST_PHONE whose version lies within
  // 3.4.0-*.
  it.each([
    ['closed', { state: 'closed', alert: 'Ce soir' }, refusals.sayUnavailable, ['Ce soir']],
    ['closed, as others write it', { state: 'close' }, refusals.sayUnavailable, ['']],
    ['not for this version', { state: 'open', forbidenVersions: '3.4.0-*' }, refusals.offerUpdate, []],
  ])('says why it does not open when it is %s', async (_case, state, explanation, texts) => {
    setState(CASHOUT.id, state);
    // Asking only gives a function that would explain; the customer sees nothing until a tap has
    // it called.
    expect(await catalogue.refusalOf([CASHOUT])).toBeDefined();
    expect(explanation).not.toHaveBeenCalled();
    await catalogue.open(CASHOUT);
    expect(explanation).toHaveBeenCalledWith(...texts);
    expect(openRoute).not.toHaveBeenCalled();
  });

  // A refusal takes both a customer outside the main class and a service whose accessibleFor
  // leaves that class out: OTT is refused the credit transfer, yet gets the cashout.
  it.each([
    [undefined, CREDIT_TRANSFER, true],
    ['CQL', CREDIT_TRANSFER, true],
    ['OTT', CREDIT_TRANSFER, false],
    ['OTT', CASHOUT, true],
  ])('of a customer of the class %s', async (customerClass, service, isOpened) => {
    await storeData.keepForCustomer({ class: customerClass });
    await catalogue.open(service);
    expect(openRoute).toHaveBeenCalledTimes(isOpened ? 1 : 0);
    expect(refusals.sayNotForClass).toHaveBeenCalledTimes(isOpened ? 0 : 1);
  });

  it('waits once for a table that can’t be had', async () => {
    // Takes away the table that beforeEach has set, so the tap has to ask for one. Without an
    // answer nothing is known to be closed, and the page opens.
    storeData.liveState.clear();
    const ask = vi.spyOn(ServiceStates.prototype, 'loadServicesState').mockResolvedValue(undefined);
    await catalogue.open(CASHOUT);
    expect(openRoute).toHaveBeenCalledOnce();
    expect(ask).toHaveBeenCalledOnce();
    // The spy sits on the prototype and would outlast this test.
    ask.mockRestore();
  });

  it('is answered also when the service has no page', async () => {
    vi.mocked(openRoute).mockRejectedValue(new RouteNotFoundError('/zmy/travel/'));
    await catalogue.open(serviceOf('ZMY.SERVICES.TRAVEL'));
    expect(refusals.sayUnavailable).toHaveBeenCalled();
  });
});

describe('openService', () => {
  // An address with a query of its own keeps it, and the one in the options is dropped. Otherwise
  // the suffix goes before the query, null values are left out and "&" becomes %26. The last
  // address can't be decoded: openRoute is never called, which reads as undefined here.
  it.each([
    ['/zmy/qrcode-payment/?s=a%26b', { query: { x: 1 } }, '/zmy/qrcode-payment/?s=a%26b'],
    [
      '/zmy/qrcode-payment/',
      { query: { s: 'a&b', none: null }, suffix: 'QRCARD' },
      '/zmy/qrcode-payment/QRCARD?s=a%26b',
    ],
    ['%2Fzmy%2Fcashout', {}, '/zmy/cashout'],
    ['/zmy/cashout/', {}, '/zmy/cashout/'],
    ['/zmy/%cashout', {}, undefined],
  ])('%s with %j opens %s', async (address, options, opened) => {
    await openService(address, options);
    expect(vi.mocked(openRoute).mock.calls[0]?.[0]).toBe(opened);
  });

  it('opens nothing that is closed', async () => {
    setState(CASHOUT.id, { state: 'closed' });
    // A refusal answers null here, where ServiceCatalogue.open gives undefined.
    expect(await openService('/zmy/cashout')).toBeNull();
    expect(openRoute).not.toHaveBeenCalled();
  });
});
