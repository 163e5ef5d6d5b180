import { translate } from '../../../core/translations/translate';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { formatDateTimeLong } from '../../../widgets/dates/dateTexts';
import type { Receipt } from '../../../widgets/receipt/Receipt';
import type { Mandate } from './Mandate';
import { frequencyText, mandateAmount, mandateName, serviceText } from './mandateTexts';

/** All that there is to know about a payment that goes off by itself, on the screen and in the picture that is shared. */
export function mandateReceipt(mandate: Mandate): Receipt {
  // Whoever gets the money may have set it up, and not the customer.
  const isAskedFor = mandate.initiator === mandate.creditorNumber;
  const facts: readonly (readonly [key: string, value: string])[] = [
    ['AUTO_DEBIT_PAGE.SERVICE', serviceText(mandate.serviceName)],
    [isAskedFor ? 'AUTO_DEBIT_PAGE.FROM' : 'AUTO_DEBIT_PAGE.TO', storedNumberText(mandate.creditorNumber)],
    ['AUTO_DEBIT_PAGE.REASON', mandate.reason],
    ['AUTO_DEBIT_PAGE.FREQUENCY', frequencyText(mandate)],
    ['AUTO_DEBIT_PAGE.START', dayOf(mandate.paymentDate)],
    ['AUTO_DEBIT_PAGE.NEXT', dayOf(mandate.nextPaymentDate)],
    ['AUTO_DEBIT_PAGE.END', dayOf(mandate.paymentEndDate)],
    ['RECAP_PAGE.REF', mandate.referenceId],
  ];
  return {
    title: mandateName(mandate),
    sums: [{ label: translate('AMOUNT'), value: mandateAmount(mandate), isMain: true }],
    facts: facts.filter(([, value]) => value).map(([key, value]) => ({ label: translate(key), value })),
  };
}

function dayOf(date: Date | undefined): string {
  return date ? formatDateTimeLong(date, { withTime: false, separator: '/' }) : '';
}
