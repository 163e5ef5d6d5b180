/*
 * Drives the store through the real repository against a fake back end whose list shrinks when an
 * invitation is taken back. First a success on the first page, then a request that gets no answer
 * for an invitation far down.
 */
import { expect, test, vi } from 'vitest';
import { ApiError } from '../../../backend/ApiError';
import { fakeBackend } from '../../../testing/fakeBackend';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showSuccessToast } from '../../../widgets/toasts/showSuccessToast';
import { SponsorshipRepository } from '../SponsorshipRepository';
import { ReferralsStore } from './ReferralsStore';

vi.mock('../requestTypes', () => ({ fetchRequestTypes: async () => [] }));
vi.mock('../../../widgets/toasts/showErrorToast');
vi.mock('../../../widgets/toasts/showSuccessToast');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

test('all invitations are listed, page by page, and none is left out after one is taken back', async () => {
  // The rows carry no type. The repository reads that as "SPONSORING", which is also the kind
  // selected at first, so all 45 count as shown.
  let open = Array.from({ length: 45 }, (_, id) => ({ id: id + 1, child: `7${id}`, state: 'OPENED' }));
  const { api } = fakeBackend({
    '/sponsoring/sponsorships/referrals': ({ query: { page, size } }: { query: Record<string, number> }) =>
      open.slice(page! * size!, (page! + 1) * size!),
  });
  const takeBack = vi.fn(async (path: string) => {
    open = open.filter(({ id }) => !path.endsWith(`/${id}`));
  });
  const repository = new SponsorshipRepository(Object.assign(api, { deleteJson: takeBack }));
  const store = new ReferralsStore(repository, '71000001', 'OPENED');
  const scrollToEnd = async () => {
    while (store.referrals.hasMore) await store.referrals.loadMore();
    return store.shown.length;
  };
  await store.referrals.load();
  expect(store.shown).toHaveLength(20);
  // This takes back id 4. In the shorter list id 21 moves up to the last place of the first page,
  // so going on with the second page would skip it. Only a load from the start leads to all 44.
  await store.cancelReferral(store.shown[3]!);
  await vi.waitFor(() => expect(store.referrals.isLoading).toBe(false));
  expect(await scrollToEnd()).toBe(44);

  // Without an answer the list tells, however far down the invitation stands.
  takeBack.mockRejectedValueOnce(new ApiError('Pas de réponse.', 0));
  // Place 42 is on the third page. The failed request left the list as it was, so the search finds
  // the invitation and the error is shown; the one success comes from before.
  await store.cancelReferral(store.shown[42]!);
  expect([showErrorToast, showSuccessToast].map((shown) => vi.mocked(shown).mock.calls.length)).toEqual([
    1, 1,
  ]);
});
