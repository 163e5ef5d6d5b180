import { readConfig } from '../../../backend/config/configKinds';
import { configValue, isConfigKnown } from '../../../backend/configValue';
import { fetchRemoteConfig } from '../../../backend/fetchRemoteConfig';
import { AppConfig } from '../../../core/AppConfig';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { inTime } from '../../../core/values/inTime';
import { type DealOrder, dealPayment } from '../../../payment/dealPayment';
import { counted, type Payer, type PaymentEnd, TELCO } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { toReceiver } from '../../../payment/receiver/Receiver';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { noteDelivery } from '../noteDelivery';
import type { AirtimeOrder } from './airtimeForms';
import { airtimeTitle } from './airtimeTitle';
import { askLinePin } from './askLinePin';

/** The customer passes airtime on. */
export function sendAirtime(order: AirtimeOrder): Promise<PaymentEnd> {
  const terms = airtimeTerms(order);
  return pay(
    dealPayment(airtimeDeal(order), {
      ...terms,
      from: { allowWallets: TELCO },
      askPin: (_wallet, warning) => linePin(terms.name, warning),
      order: (payer) => ({
        ...lineToLine(order, payer),
        events: counted(LINE_TO_LINE, order.amount, payer),
      }),
    }),
  );
}

/** The operator decides whether customers type the PIN of their line; otherwise it is still the one that all lines come with. */
async function linePin(purpose: string, warning?: string): Promise<string | null> {
  const isAsked = warning !== undefined || (await isPinWanted());
  return (!isAsked && container.get(AppConfig).text('linePin')) || askLinePin(purpose, warning);
}

/** While nobody can say, it is. */
async function isPinWanted(): Promise<boolean> {
  if (isConfigKnown('PIN_P2P')) return configValue('PIN_P2P', 'boolean', false);
  const entry = await whileWaiting(() => inTime(fetchRemoteConfig('PIN_P2P')));
  return !entry || readConfig.boolean(entry.value ?? '') === true;
}

export function airtimeDeal({ receiver, amount, form }: AirtimeOrder) {
  const doneTitle = 'BUY_FORFAIT_AND_DATA.P2PT_RESUME_SUCCESS_MESSAGE';
  return { title: airtimeTitle(form), to: toReceiver(receiver), amount, doneTitle };
}

/** What all payments of airtime have in common. */
export function airtimeTerms(order: AirtimeOrder) {
  const { receiver, form, leave } = order;
  const { title, to, amount } = airtimeDeal(order);
  return {
    name: `${title}, ${formatMoney(amount)} › ${to.told}`,
    onSent: () => noteDelivery(form.favKey, receiver, (line) => line.coverBalance()),
    leave,
  };
}

const LINE_TO_LINE = 'make_p2p_credit_transfer';

export function lineToLine({ receiver, amount }: AirtimeOrder, payer: Payer): DealOrder {
  return {
    path: '/wallet-manager/transaction/telco/p2p',
    body: { receiver: receiver.msisdn, msisdn: payer.msisdn, amount: String(amount), secret: payer.pin },
    hasOtherPin: true,
    refusalKeys: 'BUY_FORFAIT_AND_DATA.ERROR',
    refusalFallback: 'BUY_FORFAIT_AND_DATA.P2PT_RESUME_ERROR_MESSAGE',
    done: {
      title: translate('BUY_FORFAIT_AND_DATA.P2PT_RESUME_SUCCESS_MESSAGE'),
      receiptFileName: 'yondo_transfert_credit_receipt.png',
    },
    events: [[LINE_TO_LINE, { amount, value: amount, currency: 'BWP' }]],
    failedEvent: [`failed_${LINE_TO_LINE}`],
  };
}
