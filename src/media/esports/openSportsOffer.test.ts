/*
 * Checks that the customer's details join a link's query correctly, with and without an existing
 * query or fragment.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { signedInStore } from '../../testing/signedInStore';
import { joinCustomer } from './openSportsOffer';

// A fixed zone keeps the expected address the same on each machine that runs the test.
vi.mock('../../platform/timeZoneName', () => ({ timeZoneName: () => 'CAT' }));

beforeAll(async () => {
  await signedInStore({ settings: { language: 'en' } });
});

const CUSTOMER = 'lang=en&time=CAT&userid=%2B26771000001&msisdn=%2B26771000001';

test.each([
  ['https://arena.example/', `https://arena.example/?${CUSTOMER}`],
  ['https://arena.example/?season=3', `https://arena.example/?season=3&${CUSTOMER}`],
  ['https://arena.example/?season=3#teams', `https://arena.example/?season=3&${CUSTOMER}#teams`],
])('a partner learns who comes to %s', (link, joined) => {
  expect(joinCustomer(link)).toBe(joined);
});
