import { expect, it } from 'vitest';
import { fakeBackend } from '../../accounts/testing/fakeBackend';
import { AutoDebitRepository } from './AutoDebitRepository';
import { RecurrentPaymentsStore } from './RecurrentPaymentsStore';

const PATH = '/auto-debit/mandates';

it('shows the payments by day, and what is left after one was stopped', async () => {
  const row = (referenceId: string, paymentDate: string) => ({ referenceId, paymentDate });
  const { api, answers, calls } = fakeBackend({
    [PATH]: [row('A', '01-03-2026 09:00'), row('B', '2026-03-05T08:00:00'), row('C', '2026-03-01T10:00:00')],
  });
  const repository = new AutoDebitRepository(api);
  const store = new RecurrentPaymentsStore(repository);
  const shown = () => store.days.value.map(({ items }) => items.map((each) => each.referenceId).join());
  await store.loadMandates();
  expect(shown()).toEqual(['B', 'C,A']);

  await repository.revokeMandate('B', '71000001', '~2468');
  expect(calls.at(-1)).toEqual({
    path: `${PATH}/delete`,
    body: { sender: { msisdn: '71000001' }, referenceId: 'B', secret: '~2468', em: '' },
  });
  answers[PATH] = [row('C', '2026-03-01T10:00:00')];
  await store.loadMandates();
  expect(shown()).toEqual(['C']);

  answers[PATH] = [row('C', 'soon')];
  await store.loadMandates();
  expect([shown(), store.problem.value]).toEqual([[], 'AUTO_DEBIT_PAGE.ERROR_WHILE_LOADING']);
});
