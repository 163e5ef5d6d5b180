import type { Outcome } from '../../backend/sendOnce';
import { trackEvent } from '../../backend/tracking';
import { wordsOf } from '../../backend/wordsOf';
import { attempt } from '../../core/attempt';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { type Notice, type Order, type Payment, TELCO } from '../Payment';
import { showRecapSheet } from '../receipt/showRecapSheet';
import { balanceAfter } from './balanceAfter';

interface PaidOrder {
  payment: Payment;
  order: Order;
  answer: Extract<Outcome, { outcome: 'sent' }>['answer'];
  wallet: string | null;
  /** As it was typed. */
  pin: string | null;
}

/** The money has gone: whatever fails from here on, nothing may say otherwise. */
export async function tellSuccess(paid: PaidOrder): Promise<void> {
  const { payment, order, answer } = paid;
  const events = typeof order.events === 'function' ? order.events(answer) : (order.events ?? []);
  for (const [name, params] of events) trackEvent(name, params);
  void attempt(() => payment.onSent?.());
  const balance = balanceAfter(paid, order.balanceOf);
  await attempt(async () => {
    const wantsAnother = await showOutcome(paid, balance);
    if (!wantsAnother) await payment.leave?.();
  });
}

async function showOutcome(
  { order, answer, wallet }: PaidOrder,
  balance: Promise<number | undefined>,
): Promise<boolean> {
  const { done } = order;
  if (!('amount' in done)) return showNotice(done, answer);
  const { txnid, txnId } = fieldsOf(answer);
  await showRecapSheet({
    // The airtime has no history where it could be looked up.
    txnId: wallet === TELCO ? undefined : (textOf(txnid) ?? textOf(txnId)),
    ...done,
    loadBalance: () => balance,
    balanceOf: order.balanceOf ?? wallet,
  });
  return false;
}

function showNotice(notice: Notice, answer: PaidOrder['answer']): Promise<boolean> {
  const { message, hasOwnWords, hint, offersAnother = false } = notice;
  const said = hasOwnWords ? wordsOf(answer) : undefined;
  return showSuccessDialog(said ?? message, {
    secondMessage: hint,
    buttons: offersAnother ? 'both' : 'back',
    okLabel: translate('RESUME_REDO_CHOICE'),
    cancelLabel: translate('CLOSE'),
    showReceiptHint: false,
  });
}
