import { signal } from '@preact/signals';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { TariffService } from '../../money/tariffs/TariffService';
import { askOnce } from '../../payment/openQuestions';
import { pay } from '../../payment/pay';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { ConfirmWithdrawalDialog } from './ConfirmWithdrawalDialog';
import { noteEnd } from './checkPendingWithdrawals';
import type { PendingWithdrawal } from './PendingWithdrawal';
import { timeLeft } from './timeLeft';
import { WITHDRAWAL_TARIFF } from './withdrawalFee';
import { withdrawalPayment } from './withdrawalPayment';

/**
 * Ignored, a withdrawal stays pending until it expires; then it can't be confirmed any more. One that was refused is
 * asked about again when home next comes into sight.
 */
export function promptPendingWithdrawal(withdrawal: PendingWithdrawal): Promise<void> {
  return askOnce(`/trx/${withdrawal.transactionId}`, () => ask(withdrawal));
}

async function ask(withdrawal: PendingWithdrawal): Promise<void> {
  if (!timeLeft(withdrawal.date)) return;
  const storeData = container.get(StoreData);
  const { endedLines } = storeData;
  const isTimeUp = signal(false);
  const agrees = await showAppBottomSheet(
    <ConfirmWithdrawalDialog
      withdrawal={withdrawal}
      onTime={(isUp) => {
        isTimeUp.value = isUp;
      }}
    />,
    {
      okLabel: translate('CONFIRM'),
      cancelLabel: translate('IGNORE'),
      mayContinue: () => !isTimeUp.value,
      isDismissible: false,
      draggable: false,
    },
  );
  const end = agrees ? await pay(withdrawalPayment(withdrawal)) : 'ignored';
  // The question, or the PIN pad, has closed with the session: nobody has answered.
  if (endedLines !== storeData.endedLines && (end === 'ignored' || end === 'cancelled')) return;
  await noteEnd(withdrawal, end);
  if (end === 'cancelled') await askAtNewFee(withdrawal);
}

/** The agent is waiting: where the fee has changed meanwhile, the customer is asked at once whether the new one is fine. */
async function askAtNewFee(withdrawal: PendingWithdrawal): Promise<void> {
  const fee = await container.get(TariffService).priceOf(withdrawal.amount, ...WITHDRAWAL_TARIFF);
  if (fee !== undefined && fee !== withdrawal.fee) await ask({ ...withdrawal, fee });
}
