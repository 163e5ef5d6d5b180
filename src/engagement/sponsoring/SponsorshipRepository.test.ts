import { expect, test } from 'vitest';
import type { ApiClient } from '../../backend/ApiClient';
import { readStats, SponsorshipRepository } from './SponsorshipRepository';

test('figures that are missing are none, but an answer without any is no answer', () => {
  const counts = { openCount: 2, acceptCount: '1', rejectCount: 0 };
  expect(readStats(counts)).toMatchObject({
    counts: { OPENED: 2, ACCEPTED: 1, REJECTED: 0 },
    wallet: 0,
    totalWin: 0,
  });
  expect(() => readStats({ message: 'OK', code: 200 })).toThrow();
});

test('a no with status 200 is one for an invitation, and for taking it back', async () => {
  const no = async () => ({ status: '400', message: 'Déjà invité.' });
  const sponsorships = new SponsorshipRepository({ postJson: no, deleteJson: no } as unknown as ApiClient);
  const referral = { id: '7', parent: '71000001', child: '71000009', state: 'OPENED', type: 'SPONSORING' };
  await expect(sponsorships.postSponsoring({ device: 'all', child: '71000009' })).rejects.toThrow('Déjà');
  await expect(sponsorships.cancelSponsoring(referral)).rejects.toThrow('Déjà');
});
