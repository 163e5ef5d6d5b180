import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import type { Payment } from '../../../payment/Payment';
import { PaymentRecapSheet } from '../../../payment/PaymentRecapSheet';
import { toMyself } from '../../../payment/receiver/Receiver';
import { FactCard } from '../offers/PickCards';
import type { Loan, LoanKind } from './Loan';
import { LoanFacts } from './LoanFacts';

const NAMES = { VOICE: 'credit', DATA: 'data' };

/** Nobody pays now: what is borrowed comes to the customer's own line. */
export function loanPayment(kind: LoanKind, loan: Loan): Payment {
  const { price, total, amount, node } = loan;
  const msisdn = container.get(StoreData).ownNumber;
  const event = `request_bolanu_${NAMES[kind]}_emergency`;
  const logKey = `EMERGENCY_${kind}`;
  return {
    name: `${translate('EMERGENCY.TITLE')}, ${loan.text}`,
    summary: (
      <PaymentRecapSheet
        receiver={toMyself(msisdn).inLastLook}
        title="EMERGENCY.TITLE"
        // One sum is told once.
        amount={total === price ? 0 : price}
        total={total}
        totalLabel="EMERGENCY.TOTAL"
      >
        <FactCard>
          <LoanFacts kind={kind} loan={loan} />
        </FactCard>
      </PaymentRecapSheet>
    ),
    from: null,
    order: () => ({
      path: '/purchase-manager/loan/credit-and-bundle',
      body: {
        price: String(amount),
        type: kind,
        msisdn,
        extraData: '',
        logKey,
        unit: node.data.unit,
        nerioMessage: { key: logKey, params: { sender: msisdn, receiver: msisdn, ...node.data } },
      },
      refusalKeys: 'EMERGENCY',
      refusalFallback: 'EMERGENCY.RESUME_ERROR_MESSAGE',
      done: {
        message: translate(`EMERGENCY.RESUME_SUCCESS_MESSAGE_${kind}`),
        hint: translate('YOU_WILL_RECEIVE_SMS'),
      },
      events: [[event, { amount: price }]],
      failedEvent: [`failed_${event}`],
      place: 'CONSUMPTION',
    }),
  };
}
