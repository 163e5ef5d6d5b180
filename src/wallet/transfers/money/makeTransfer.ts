import { ApiClient } from '../../../backend/ApiClient';
import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import type { PaymentEnd } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileAsking } from '../../../widgets/wait/whileAsking';
import { type Quote, quoteRequest, readQuote, type TransferOrder } from './TransferOrder';
import { transferPayment } from './transferPayment';

/** From the customer's "continue" to the word about what has become of the money. */
export async function makeTransfer(order: TransferOrder): Promise<PaymentEnd> {
  if (order.receiver.road !== 'abroad') return pay(transferPayment(order));
  const quote = await askForQuote(order);
  return quote ? pay(transferPayment({ ...order, quote })) : 'refused';
}

async function askForQuote(order: TransferOrder): Promise<Quote | undefined> {
  const { path, body } = quoteRequest(order);
  try {
    return readQuote(await whileAsking(() => container.get(ApiClient).postJson(path, body)), order);
  } catch (error) {
    debugLog('No quote for a transfer abroad', error);
    await showErrorDialog(reasonOf(error, 'TRANSFERT_PAGE', 'NO_RETURN_ERROR'));
    return undefined;
  }
}
