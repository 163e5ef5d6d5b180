import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ApiClient } from '../../../backend/ApiClient';
import { BolanuStore } from './BolanuStore';

vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('nobody waits long to hear whether he may borrow, and a late no takes the choice away', async () => {
  let answer = (_eligibility: object) => {};
  const node = { id: 1, title: 'Avance', state: 'ENABLED', weight: 1, data: 'amount:50;fees:5' };
  const getJson = (path: string) =>
    path === '/bolanu/eligibility'
      ? new Promise((resolve) => {
          answer = resolve;
        })
      : Promise.resolve([node]);
  const store = new BolanuStore({ getJson } as unknown as ApiClient);
  store.setKind('VOICE');
  await vi.advanceTimersByTimeAsync(3000);
  expect(store.loans.value).toHaveLength(1);
  store.picked.value = store.loans.value?.[0];
  answer({ eligibility: 'NO' });
  await vi.advanceTimersByTimeAsync(0);
  expect([store.refusal, store.picked.value]).toEqual(['EMERGENCY.REFUSED', undefined]);
});
