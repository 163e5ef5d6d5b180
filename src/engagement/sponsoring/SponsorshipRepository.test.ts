import { expect, test } from 'vitest';
import type { ApiClient } from '../../backend/ApiClient';
import { readStats, SponsorshipRepository } from './SponsorshipRepository';

test('figures that are missing are none, but an answer without any is no answer', () => {
  // The count given as the text '1' has to come out as the number 1, and the wallet, which is
  // absent, as 0.
  const counts = { openCount: 2, acceptCount: '1', rejectCount: 0 };
  expect(readStats(counts)).toMatchObject({
    counts: { OPENED: 2, ACCEPTED: 1, REJECTED: 0 },
    wallet: 0,
    totalWin: 0,
  });
  // A `code` of 200 is a number, but none of the four figures that are looked for.
  expect(() => readStats({ message: 'OK', code: 200 })).toThrow();
});

test.each([
  ['a no with status 200', { status: '400', message: 'Déjà invité.' }, 'Déjà invité.'],
  ['a sentence that may mean anything', { message: 'Service indisponible' }, 'CORVANE_ANSWER'],
])('%s is no yes for an invitation, nor for taking it back', async (_case, answer, reason) => {
  const no = async () => answer;
  const sponsorships = new SponsorshipRepository({ postJson: no, deleteJson: no } as unknown as ApiClient);
  const referral = { id: '7', parent: '71000001', child: '71000009', state: 'OPENED', type: 'SPONSORING' };
  await expect(sponsorships.postSponsoring({ device: 'all', child: '71000009' })).rejects.toThrow(reason);
  await expect(sponsorships.cancelSponsoring(referral)).rejects.toThrow(reason);
});
