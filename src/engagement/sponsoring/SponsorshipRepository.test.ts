import { expect, test } from 'vitest';
import { readStats } from './SponsorshipRepository';

test('figures that are missing are none, but an answer without any is no answer', () => {
  const counts = { openCount: 2, acceptCount: '1', rejectCount: 0 };
  expect(readStats(counts)).toMatchObject({
    counts: { OPENED: 2, ACCEPTED: 1, REJECTED: 0 },
    wallet: 0,
    totalWin: 0,
  });
  expect(() => readStats({ message: 'OK', code: 200 })).toThrow();
});
