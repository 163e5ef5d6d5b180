/*
 * Checks how automatic payments are read: once through the repository with a fake back end and on
 * to the grouping by day, and once by calling readMandate on single rows.
 */
import { expect, it } from 'vitest';
import { groupTransactionsByDay } from '../../../money/history/groupTransactionsByDay';
import { fakeBackend } from '../../../testing/fakeBackend';
import { AutoDebitRepository } from './AutoDebitRepository';
import { readMandate } from './Mandate';

const PATH = '/auto-debit/mandates';

it('gives the payments, which are shown by day', async () => {
  const row = (referenceId: string, paymentDate: string) => ({ referenceId, paymentDate });
  const { api, answers } = fakeBackend({
    [PATH]: [
      row('A', '01-03-2026 09:00'),
      row('D', 'soon'),
      row('B', '2026-03-05T08:00:00'),
      row('C', '2026-03-01T10:00:00'),
    ],
  });
  const repository = new AutoDebitRepository(api);
  const days = groupTransactionsByDay(await repository.fetchMandates(), ({ paymentDate }) => paymentDate);
  // The latest day comes first. On 1 March, C at 10:00 precedes A at 09:00 although their dates
  // are written differently, and "soon", which is no date, goes last.
  expect(days.map(({ items }) => items.map((each) => each.referenceId).join())).toEqual(['B', 'C,A', 'D']);

  // With neither a reference nor an amount the row is unreadable, which fails the whole fetch
  // instead of shortening the list.
  answers[PATH] = [row('', '2026-03-01T10:00:00')];
  await expect(repository.fetchMandates()).rejects.toThrow(TypeError);
});

it.each([
  [true, [true, 'true', 'Y', '', undefined, null]],
  [false, [false, 'false', 'N', 'no ']],
])(
  'a payment may be stopped, and whoever gets it called, unless the back end says no: %s',
  (isAllowed, values) => {
    // The reference has to be filled in, because a mandate without one is never revocable.
    const mandates = values.map((value) =>
      readMandate({ referenceId: 'A', isRevocableByCustomer: value, canCallFrom: value }),
    );
    const allowed = { isRevocable: isAllowed, canCall: isAllowed };
    for (const mandate of mandates) expect(mandate).toMatchObject(allowed);
  },
);
