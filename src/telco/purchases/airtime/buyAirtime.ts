import { dealPayment } from '../../../payment/dealPayment';
import { type PaymentEnd, TELCO } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { askPin } from '../../../session/pin/askPin';
import type { AirtimeOrder } from './airtimeForms';
import { askLinePin } from './askLinePin';
import { airtimeDeal, airtimeTerms, lineToLine } from './sendAirtime';

const PATH = '/purchase-manager/purchase/credit';

/** A landline can also be paid for from the customer's own airtime, which then goes from line to line. */
export function buyAirtime(order: AirtimeOrder): Promise<PaymentEnd> {
  const { receiver, amount, form } = order;
  const deal = {
    ...airtimeDeal(order),
    doneTitle: 'BUY_FORFAIT_AND_DATA.VOICE_RESUME_SUCCESS_MESSAGE',
    event: form.isLandline ? 'buy_landline_credit' : 'buy_phone_credit',
  };
  const terms = airtimeTerms(order);
  return pay(
    dealPayment(deal, {
      ...terms,
      from: { allowWallets: form.isLandline ? 'ALL' : 'ZMY' },
      askPin: (wallet, warning) =>
        wallet === TELCO
          ? askLinePin(terms.name, warning)
          : askPin({ purpose: terms.name, message: warning }),
      order: (payer) =>
        payer.wallet === TELCO
          ? lineToLine(order, payer)
          : {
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
              done: { receiptFileName: 'buy_credit.png' },
            },
    }),
  );
}
