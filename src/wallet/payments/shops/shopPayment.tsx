import { translate } from '../../../core/translations/translate';
import { addMoney } from '../../../core/values/addMoney';
import { fieldsOf } from '../../../core/values/fieldReaders';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { counted, type Payment } from '../../../payment/Payment';
import { PaymentRecapSheet } from '../../../payment/PaymentRecapSheet';
import { describePayee, type Payee, paidCodeOf, receiverOf } from '../../../payment/payee/Payee';
import { formatMoney } from '../../../widgets/format/formatMoney';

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
  const { code, name = '' } = payee;
  const total = addMoney(amount, fee);
  const path = '/payment-manager/zmy/merch-pay/one-step';
  return {
    name: `${formatMoney(amount)} › ${describePayee(payee)}`,
    summary: (
      <PaymentRecapSheet
        receiver={receiverOf(payee)}
        title="QR_PAGE.MERCH_PAY.RESUME_TITLE"
        amount={amount}
        fees={fee}
        total={total}
      />
    ),
    from: { amount: total, service: 'BOTTOM_NAVBAR.QR_CODE' },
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
      done: {
        title: translate('QR_PAGE.MERCH_PAY.SUCCEED'),
        amount,
        fees: fee,
        total: fee ? total : undefined,
        target: { label: name || translate('QR_PAGE.MERCHANT_CODE'), value: spacedNumber(code) },
        payedWith: 'ZMX',
        receiptFileName: 'recu_merch_pay.png',
      },
      events: (answer) => counted(EVENT, amount, payer, { marchandType: typeOf(code, answer) }),
      failedEvent: [`failed_${EVENT}`, { marchandType: 'Unknown' }],
    }),
  };
}

/** As the operator's statistics count them. */
function typeOf(code: string, answer: unknown): string {
  const isTrader = code.length === TRADER_CODE_LENGTH && String(fieldsOf(answer).status) === '200';
  return isTrader ? 'SmallMarchand' : 'NormalMarchand';
}
