import { beforeEach, expect, it, vi } from 'vitest';
import type { PromotedItem } from '../ads/PromotedItem';
import { performItemActions } from './performItemActions';

const { phone, dialog, apology, routes, place, readAgain, seen } = vi.hoisted(() => ({
  phone: vi.fn(async () => 'opened'),
  dialog: vi.fn(async () => true),
  apology: vi.fn(),
  routes: vi.fn(async () => undefined),
  place: vi.fn(async () => undefined),
  readAgain: vi.fn(async (offer: unknown) => offer as PromotedItem | undefined),
  seen: vi.fn(async () => true),
}));
vi.mock('../../platform/openOutside', () => ({ openOutside: phone }));
vi.mock('../../widgets/dialogs/showAppDialog', () => ({ showAppDialog: dialog }));
vi.mock('../../widgets/dialogs/showUnavailable', () => ({ showUnavailable: apology }));
vi.mock('../../widgets/images/canBeSeen', () => ({ canBeSeen: seen }));
vi.mock('../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));
vi.mock('../../payment/pay', () => ({ pay: place }));
vi.mock('./planPayment', () => ({ planPayment: (plan: unknown) => plan }));
vi.mock('./readOfferAgain', () => ({ readOfferAgain: readAgain }));
vi.mock('../../core/navigation/navigation', () => ({ openRoute: routes }));

beforeEach(() => {
  vi.clearAllMocks();
});

const page = { external: 'https://example.org/a%3Fx%3D1' };

it.each<[string, PromotedItem['action'], unknown[], unknown[]]>([
  ['dials a code and nothing else', { ussd: '*123*1#', page }, ['tel:*123*1%23'], []],
  ['dials no number with a hidden part', { ussd: '*123#;ext=9' }, [], []],
  ['opens a web page', { page }, ['https://example.org/a?x=1'], []],
  ['opens a page of the app', { page: { internal: '%2Fzmy%2Fcashin', ...page } }, [], ['/zmy/cashin']],
  ['survives a stray percent sign', { page: { internal: '/help/100%' } }, [], ['/help/100%']],
  ['hands another site no route', { page: { internal: '//evil.example' } }, ['//evil.example'], []],
  ['does nothing without an action', undefined, [], []],
])('%s', async (_what, action, outside, inside) => {
  await performItemActions({ title: 'Offre', action });
  expect(phone.mock.calls.flat()).toEqual(outside);
  expect(routes.mock.calls.flat()).toEqual(inside);
  expect(apology).not.toHaveBeenCalled();
});

it('says so when there is nothing to open', async () => {
  routes.mockRejectedValueOnce(new Error('No page'));
  await performItemActions({ action: { page: { internal: '/summer-sale' } } });
  phone.mockResolvedValueOnce('forbidden');
  await performItemActions({ action: { page: { external: 'zmy/cashin' } } });
  expect(apology).toHaveBeenCalledTimes(2);
});

it('asks first, and only a yes goes on', async () => {
  dialog.mockResolvedValueOnce(false);
  await performItemActions({ title: 'Offre', action: { ussd: '*123#' } });
  expect(phone).not.toHaveBeenCalled();
});

it('an offer whose words stand in its picture is asked about with the picture, and not at all without', async () => {
  const offer = { media: '/weekend.png', action: { ipp: 'P1' }, extra: { to: '71000001' } };
  await performItemActions(offer);
  expect(dialog).toHaveBeenCalledWith('PROMOTION.FOR', expect.objectContaining({ image: expect.anything() }));
  expect(place).toHaveBeenCalledWith(expect.objectContaining({ title: 'PROMOTION.OFFER' }));
  place.mockClear();
  seen.mockResolvedValueOnce(false);
  await performItemActions(offer);
  expect(dialog).toHaveBeenLastCalledWith('PROMOTION.UNREADABLE', expect.anything());
  expect(place).not.toHaveBeenCalled();
});

it('orders a plan for the number that it names, and none without one', async () => {
  await performItemActions({ title: 'Offre', action: { ipp: 'P1' }, extra: { to: 71000002 } });
  expect(dialog).toHaveBeenCalledWith('Offre', expect.objectContaining({ secondMessage: 'PROMOTION.FOR' }));
  dialog.mockClear();
  await performItemActions({ title: 'Offre', action: { ipp: 'P1' } });
  expect([dialog.mock.calls.length, apology.mock.calls.length]).toEqual([0, 1]);
  expect(place.mock.calls).toEqual([[{ title: 'Offre', ipp: 'P1', beneficiary: '71000002' }]]);
});

it('asks about the offer as it is now, and about none that has ended', async () => {
  const offer = { title: '1 Go', description: '5 P', action: { ipp: 'P1' }, extra: { to: '71000001' } };
  readAgain.mockResolvedValueOnce({ ...offer, description: '50 P' });
  await performItemActions(offer);
  const secondMessage = 'PROMOTION.CHANGED\n50 P\nPROMOTION.FOR';
  expect(dialog).toHaveBeenCalledWith('1 Go', expect.objectContaining({ secondMessage }));
  dialog.mockClear();
  readAgain.mockResolvedValueOnce(undefined);
  await performItemActions(offer);
  expect([dialog.mock.calls.length, place.mock.calls.length]).toEqual([0, 1]);
});
