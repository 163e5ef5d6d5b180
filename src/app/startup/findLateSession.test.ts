// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import type { StoreData } from '../../core/StoreData';
import { restartApp } from '../../platform/restartApp';
import { findLateSession } from './findLateSession';

// The answer is there at once, so each start gets past the wait.
vi.mock('../../platform/database', () => ({ afterSilence: () => Promise.resolve() }));
vi.mock('../../platform/restartApp');

test('a phone on which every start is too slow doesn’t start for ever', async () => {
  const storeData = { data: {}, readStoredCustomer: async () => '71000001' } as unknown as StoreData;
  const restarts = [];
  for (let start = 1; start <= 3; start++) {
    await findLateSession(storeData);
    restarts.push(vi.mocked(restartApp).mock.calls.length);
  }
  // The counts add up over all starts: the first restarts and leaves a mark, the second takes the
  // mark and stops, the third finds none and restarts again.
  expect(restarts).toEqual([1, 1, 2]);
});
