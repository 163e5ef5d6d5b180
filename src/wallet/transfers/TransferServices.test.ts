import { signal } from '@preact/signals';
import { expect, test, vi } from 'vitest';
import type { ServiceStates } from '../../catalogue/states/ServiceStates';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { TransferServices } from './TransferServices';

const open = { state: 'open' };
const closed = { state: 'closed', alert: 'En mars' };
const ANYTHING = { segment: 'MOBILE', hasChoice: false, state: 'open', alert: '' };

test.each<[string, object | undefined, object | undefined, object]>([
  ['both', open, open, { segment: 'MOBILE', hasChoice: true, state: 'open', alert: '' }],
  [
    'no transfers to others',
    undefined,
    open,
    { segment: 'INTER_ACCOUNT', hasChoice: false, state: 'open', alert: '' },
  ],
  [
    'transfers to others closed',
    closed,
    open,
    { segment: 'MOBILE', hasChoice: true, state: 'closed', alert: 'En mars' },
  ],
  ['nothing in particular', undefined, undefined, ANYTHING],
])('the operator offers %s', async (_case, MOBILE, INTER, expected) => {
  const table = {
    ...(MOBILE && { 'ZMY.SERVICES.MOBILE_P2P_MONEY': MOBILE }),
    ...(INTER && { 'ZMY.SERVICES.INTER_WALLET_P2P_MONEY': INTER }),
  };
  const states = { table: undefined, loadServicesState: async () => void Object.assign(states, { table }) };
  expect(await shownFor(states)).toEqual(expected);
});

test('whoever has the page open when transfers to others are taken off comes to the own accounts', async () => {
  const table = signal<object>({
    'ZMY.SERVICES.MOBILE_P2P_MONEY': open,
    'ZMY.SERVICES.INTER_WALLET_P2P_MONEY': open,
  });
  const states = {
    get table() {
      return table.value;
    },
  };
  const services = new TransferServices(states as unknown as ServiceStates);
  await services.loadTransferServiceStates();
  isPaymentUnderWay.value = true;
  table.value = { 'ZMY.SERVICES.INTER_WALLET_P2P_MONEY': open };
  expect(services.selectedSegment.value).toBe('MOBILE');
  isPaymentUnderWay.value = false;
  expect([services.selectedSegment.value, services.shown.value.state]).toEqual(['INTER_ACCOUNT', 'open']);
});

test('whoever gets no answer can send money all the same', async () => {
  vi.useFakeTimers();
  const shown = shownFor({ table: undefined, loadServicesState: () => new Promise(() => {}) });
  await vi.advanceTimersByTimeAsync(3000).finally(() => vi.useRealTimers());
  expect(await shown).toEqual(ANYTHING);
});

async function shownFor(states: object) {
  const services = new TransferServices(states as unknown as ServiceStates);
  await services.loadTransferServiceStates();
  const { state, alert } = services.shown.value;
  const { selectedSegment, hasChoice } = services;
  return { segment: selectedSegment.value, hasChoice: hasChoice.value, state, alert };
}
