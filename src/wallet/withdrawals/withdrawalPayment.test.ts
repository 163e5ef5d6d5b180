import { expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { TariffService } from '../../money/tariffs/TariffService';
import { moneyPayer } from '../../testing/moneyPayer';
import { signedInStore } from '../../testing/signedInStore';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { withdrawalPayment } from './withdrawalPayment';

vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

test.each([
  ['121123', 121123],
  ['90071992547409931', '90071992547409931'],
  ['CO121123', 'CO121123'],
])('the back end finds the withdrawal %s again as %j', async (transactionId, sent) => {
  await signedInStore();
  const withdrawal = { transactionId, date: new Date(), initiator: '71900100', amount: 150 };
  expect(withdrawalPayment(withdrawal).order(moneyPayer).body.txnId).toBe(sent);
});

test.each([
  [undefined, true],
  [5, true],
  [6, false],
])('agreed at a fee of 5, a withdrawal that now costs %s goes on: %s', async (price, goesOn) => {
  const tariffs = { currentPriceOf: async () => price } as unknown as TariffService;
  container.bind(TariffService, () => tariffs);
  const withdrawal = { transactionId: '1', date: new Date(), initiator: '71900100', amount: 150, fee: 5 };
  expect(await withdrawalPayment(withdrawal).isAsAgreed?.()).toBe(goesOn);
  expect(vi.mocked(showErrorDialog).mock.calls).toHaveLength(goesOn ? 0 : 1);
});
