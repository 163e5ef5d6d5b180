import { fieldsOf } from '../../../core/values/fieldReaders';
import { dealPayment } from '../../../payment/dealPayment';
import { counted, type Payment } from '../../../payment/Payment';
import { type Payee, paidCodeOf, toPayee } from '../../../payment/payee/Payee';

interface ShopOrder {
  payee: Payee;
  amount: number;
  /** What the customer takes over for the trader. */
  fee: number;
}

const EVENT = 'make_merchant_payment';
/** A trader's code is a phone number. */
const TRADER_CODE_LENGTH = 8;

export function shopPayment({ payee, amount, fee }: ShopOrder): Payment {
  const path = '/payment-manager/zmy/merch-pay/one-step';
  const deal = {
    title: 'QR_PAGE.MERCH_PAY.RESUME_TITLE',
    to: toPayee(payee, 'QR_PAGE.MERCHANT_CODE'),
    amount,
    fees: fee,
    doneTitle: 'QR_PAGE.MERCH_PAY.SUCCEED',
  };
  return dealPayment(deal, {
    from: { service: 'BOTTOM_NAVBAR.QR_CODE', untilKnown: 'ZMY' },
    alwaysAsksPin: true,
    order: (payer) => ({
      path,
      repeatPath: path,
      body: {
        marchandCode: paidCodeOf(payee),
        merchandMsisdn: null,
        msisdn: payer.msisdn,
        amount: String(amount),
        pin: payer.pin,
        fee: String(fee),
        versionApp: '0.0.1',
        wallet: payer.wallet,
      },
      refusalKeys: 'QR_PAGE.MERCH_PAY',
      refusalFrame: 'QR_PAGE.MERCH_PAY.FAILED',
      done: { receiptFileName: 'recu_merch_pay.png' },
      events: (answer) => counted(EVENT, amount, payer, { marchandType: typeOf(payee.code, answer) }),
      failedEvent: [`failed_${EVENT}`, { marchandType: 'Unknown' }],
    }),
  });
}

/** As the operator's statistics count them. */
function typeOf(code: string, answer: unknown): string {
  const isTrader = code.length === TRADER_CODE_LENGTH && String(fieldsOf(answer).status) === '200';
  return isTrader ? 'SmallMarchand' : 'NormalMarchand';
}
