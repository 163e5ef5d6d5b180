import { expect, test, vi } from 'vitest';
import type { ServiceStates } from '../../catalogue/states/ServiceStates';
import { TransferServices } from './TransferServices';

const open = { state: 'open' };
const closed = { state: 'closed', alert: 'En mars' };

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
  [
    'something that could not be learnt',
    undefined,
    undefined,
    { segment: 'MOBILE', hasChoice: false, state: 'open', alert: '' },
  ],
])('the operator offers %s', async (_case, MOBILE, INTER, expected) => {
  const table = {
    ...(MOBILE && { 'ZMY.SERVICES.MOBILE_P2P_MONEY': MOBILE }),
    ...(INTER && { 'ZMY.SERVICES.INTER_WALLET_P2P_MONEY': INTER }),
  };
  const states = {
    table: undefined,
    loadServicesState: vi.fn(async () => void Object.assign(states, (MOBILE || INTER) && { table })),
  };
  const services = new TransferServices(states as unknown as ServiceStates);
  await services.loadTransferServiceStates();
  const { state, alert } = services.shown.value;
  expect({
    segment: services.selectedSegment.value,
    hasChoice: services.hasChoice.value,
    state,
    alert,
  }).toEqual(expected);
});
