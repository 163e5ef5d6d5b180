import { ApiClient } from '../../../backend/ApiClient';
import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { goHome } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { fieldsOf } from '../../../core/values/fieldReaders';
import { spacedNumber } from '../../../core/values/spacedNumber';
import type { Payment } from '../../../payment/Payment';
import { PaymentRecapSheet } from '../../../payment/PaymentRecapSheet';
import { showPinPadSheet } from '../../../session/pin/PinPadSheet';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import type { PrepaidMonths } from './fetchBox';

/** Starts the next month of a box. Nobody pays: that has been done. */
export function prepaidMonthPayment(box: string, { bundle, order }: PrepaidMonths): Payment {
  const name = `${translate('QUIBO.ACTION_NEXT_PREPAID')}, ${bundle} › ${spacedNumber(box)}`;
  return {
    name,
    summary: (
      <PaymentRecapSheet
        receiver={{
          name: translate('QUIBO.QUIBO_NUMBER'),
          line: spacedNumber(box),
          icon: 'internet-maison',
        }}
        title="QUIBO.SUSCRIBE_RESUME_TITLE"
        details={[[translate('QUIBO.ACTION_NEXT_PREPAID'), bundle]]}
      />
    ),
    from: null,
    askPin: (_wallet, warning) => askBoxPin(box, name, warning && translate('QUIBO.WRONG_PIN')),
    order: () => ({
      path: '/quibo/quibo/activate-pre-purchase',
      body: { ...order, boxNumber: box },
      refusalKeys: 'QUIBO',
      refusalFallback: 'QUIBO.FAILED',
      okKey: 'status',
      done: {
        message: `${translate('QUIBO.YOU_RE_SUBSCRIPTION_OF')} ${bundle} ${translate('QUIBO.HAS_BEEN_SUCCESSFUL')}`,
        hint: translate('YOU_WILL_RECEIVE_SMS'),
      },
      place: 'RESIDENCE',
    }),
    leave: goHome,
  };
}

/** A box has a PIN of its own. Asks until it is right; null when the customer gives up, or nobody can tell. */
async function askBoxPin(box: string, purpose: string, message?: string): Promise<string | null> {
  const title = translate('QUIBO.ENTER_CONSO_PIN');
  const pin = await showPinPadSheet({ title, purpose, message, allowBiometrics: false });
  if (!pin) return null;
  try {
    const problem = await whileWaiting(() => findBoxPinProblem(box, pin));
    return problem === undefined ? pin : await askBoxPin(box, purpose, problem);
  } catch (error) {
    debugLog('The PIN of a box could not be checked', error);
    await showErrorDialog(
      `${reasonOf(error, 'FO', 'QUIBO.FAILED')}\n${translate('PAYMENT.NOTHING_CHANGED')}`,
    );
    return null;
  }
}

async function findBoxPinProblem(box: string, pin: string): Promise<string | undefined> {
  const api = container.get(ApiClient);
  const answer = await api.postWithPin('/quibo/check-code-secret', () => ({ secret: pin, msisdn: box }));
  const { correct, message } = fieldsOf(fieldsOf(answer).data);
  if (correct === false) return reasonOf(message, 'FO', 'QUIBO.WRONG_PIN');
  if (correct !== true) throw new TypeError('The answer doesn’t say whether the PIN is right');
  return undefined;
}
