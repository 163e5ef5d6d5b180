import { expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { TariffService } from '../../money/tariffs/TariffService';
import { pay } from '../../payment/pay';
import { signedInStore } from '../../testing/signedInStore';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { isOpen } from './checkPendingWithdrawals';
import { promptPendingWithdrawal } from './promptPendingWithdrawal';

vi.mock('../../payment/pay', () => ({ pay: vi.fn() }));
vi.mock('../../widgets/sheets/showAppBottomSheet', () => ({ showAppBottomSheet: vi.fn(async () => true) }));

test('home and a message ask one question between them, and none again as soon as the money has gone', async () => {
  await signedInStore();
  container.bind(TariffService, () => ({}) as TariffService);
  const withdrawal = { transactionId: '1', date: new Date(), initiator: '71900100', amount: 50 };
  let askedAfterwards: Promise<void> | undefined;
  vi.mocked(pay).mockImplementation(async () => {
    // Home goes on before anybody can have noted the end.
    queueMicrotask(() => (askedAfterwards = promptPendingWithdrawal(withdrawal)));
    return 'unknown';
  });
  await Promise.all([promptPendingWithdrawal(withdrawal), promptPendingWithdrawal(withdrawal)]);
  await askedAfterwards;
  expect(showAppBottomSheet).toHaveBeenCalledOnce();
  expect(isOpen(withdrawal)).toBe(false);
});

test('a question that closes with its session has not been answered', async () => {
  const storeData = await signedInStore();
  const withdrawal = { transactionId: '2', date: new Date(), initiator: '71900100', amount: 50 };
  vi.mocked(showAppBottomSheet).mockImplementationOnce(async () => {
    storeData.endedLines += 1;
    return false;
  });
  await promptPendingWithdrawal(withdrawal);
  expect(isOpen(withdrawal)).toBe(true);
});
