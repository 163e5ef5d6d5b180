import { signal } from '@preact/signals';
import { expect, test } from 'vitest';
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
  const states = statesOf();
  const loadOnce = async () => {
    states.table = table;
  };
  expect(await shownFor(Object.assign(states, { loadOnce }))).toEqual(expected);
});

test('whoever has a service open that is taken off comes to the other one, but not from a transfer', async () => {
  const toOthers = { 'ZMY.SERVICES.MOBILE_P2P_MONEY': open };
  const between = { 'ZMY.SERVICES.INTER_WALLET_P2P_MONEY': open };
  const states = statesOf({ ...toOthers, ...between });
  const services = new TransferServices(states as unknown as ServiceStates);
  await services.loadTransferServiceStates();
  isPaymentUnderWay.value = true;
  states.table = between;
  expect(services.selectedSegment.value).toBe('MOBILE');
  isPaymentUnderWay.value = false;
  expect([services.selectedSegment.value, services.shown.value.state]).toEqual(['INTER_ACCOUNT', 'open']);
  isPaymentUnderWay.value = true;
  expect(services.selectedSegment.value).toBe('INTER_ACCOUNT');
  isPaymentUnderWay.value = false;
  states.table = toOthers;
  expect([services.selectedSegment.value, services.shown.value.state]).toEqual(['MOBILE', 'open']);
});

test('whoever gets no answer can send money all the same', async () => {
  expect(await shownFor({ table: undefined, loadOnce: async () => {} })).toEqual(ANYTHING);
});

test('what the operator has added to an empty table shows at the next transfer', async () => {
  const states = statesOf({});
  const loadServicesState = async () => {
    states.table = { 'ZMY.SERVICES.MOBILE_P2P_MONEY': open, 'ZMY.SERVICES.INTER_WALLET_P2P_MONEY': open };
  };
  expect(await shownFor(Object.assign(states, { loadServicesState }))).toMatchObject({ hasChoice: true });
});

function statesOf(first?: object) {
  const table = signal(first);
  return {
    get table() {
      return table.value;
    },
    set table(next) {
      table.value = next;
    },
  };
}

async function shownFor(states: object) {
  const services = new TransferServices(states as unknown as ServiceStates);
  await services.loadTransferServiceStates();
  const { state, alert } = services.shown.value;
  const { selectedSegment, hasChoice } = services;
  return { segment: selectedSegment.value, hasChoice: hasChoice.value, state, alert };
}
