import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { setTexts } from '../../core/translations/translate';
import { type PromotedItem, performItemActions } from './performItemActions';

const { phone, dialog, toast, routes, api } = vi.hoisted(() => ({
  phone: vi.fn(() => true),
  dialog: vi.fn(async () => true),
  toast: vi.fn(),
  routes: vi.fn(async () => undefined),
  api: vi.fn(async () => ({})),
}));
vi.mock('../../platform/openOutside', () => ({ openOutside: phone }));
vi.mock('../dialogs/showAppDialog', () => ({ showAppDialog: dialog }));
vi.mock('../toasts/showErrorToast', () => ({ showErrorToast: toast }));
vi.mock('../../core/navigation/navigation', () => ({ openRoute: routes }));

beforeEach(() => {
  vi.clearAllMocks();
  container
    .bind(ApiClient, () => ({ postJson: api }) as unknown as ApiClient)
    .bind(StoreData, () => ({ data: { msisdn: '71000001' } }) as unknown as StoreData);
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
});

it('asks first, and only a yes goes on', async () => {
  dialog.mockResolvedValueOnce(false);
  await performItemActions({ action: { ussd: '*123#' } });
  expect(phone).not.toHaveBeenCalled();
});

it('places a plan for somebody else, and tells when that failed', async () => {
  setTexts({ PROMOTION: { ERROR: 'Erreur : {MESSAGE}' } });
  api.mockRejectedValueOnce(new Error('Solde insuffisant'));
  await performItemActions({ action: { ipp: 'P1' }, extra: { to: 71000002 } });
  expect(api).toHaveBeenCalledWith('/place-plan', { msisdn: '71000002', ipp: 'P1', tierce: '71000001' });
  expect(toast).toHaveBeenCalledWith('Erreur : Solde insuffisant');
});
