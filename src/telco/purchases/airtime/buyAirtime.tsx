import { translate } from '../../../core/translations/translate';
import { counted, type Order, type Payer, type PaymentEnd, TELCO } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { receiptTargetOf } from '../../../payment/receiver/Receiver';
import { askPin } from '../../../session/askPin';
import type { AirtimeOrder } from './airtimeForms';
import { askLinePin } from './askLinePin';
import { airtimePayment, lineToLine } from './sendAirtime';

const PATH = '/purchase-manager/purchase/credit';

/** A landline can also be paid for from the customer's own airtime, which then goes from line to line. */
export function buyAirtime(order: AirtimeOrder): Promise<PaymentEnd> {
  const { amount, form } = order;
  const payment = airtimePayment(order);
  return pay({
    ...payment,
    from: { amount, service: 'TELCO.SERVICES.PASS.VOICE', addTelco: form.isLandline ?? false },
    askPin: (wallet, message) =>
      wallet === TELCO ? askLinePin(payment.name, message) : askPin({ purpose: payment.name, message }),
    order: (payer) => (payer.wallet === TELCO ? lineToLine(order, payer) : topUp(order, payer)),
  });
}

function topUp({ receiver, amount, form }: AirtimeOrder, payer: Payer): Order {
  const event = form.isLandline ? 'buy_landline_credit' : 'buy_phone_credit';
  return {
    path: PATH,
    repeatPath: PATH,
    body: {
      msisdn: payer.msisdn,
      receiver: receiver.msisdn,
      amount: String(amount),
      walletCode: payer.wallet,
      currency: 'BWP',
      fee: '0',
      pin: payer.pin,
      additionalData: null,
    },
    refusalKeys: 'BUY_FORFAIT_AND_DATA.ERROR',
    refusalFallback: 'BUY_FORFAIT_AND_DATA.VOICE_RESUME_ERROR_MESSAGE',
    done: {
      title: translate('BUY_FORFAIT_AND_DATA.VOICE_RESUME_SUCCESS_MESSAGE'),
      amount,
      target: receiptTargetOf(receiver),
      payedWith: 'ZMX',
      receiptFileName: 'buy_credit.png',
    },
    events: counted(event, amount, payer),
    failedEvent: [`failed_${event}`],
  };
}
