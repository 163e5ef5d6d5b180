import { translate } from '../../../core/translations/translate';
import { tryParseNumber } from '../../../core/values/tryParseNumber';
import { serviceLabel } from '../../../money/history/transactionTexts';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { Mandate } from './Mandate';

export function mandateName({ creditorName, creditorNumber, serviceName, referenceId }: Mandate): string {
  return creditorName || storedNumberText(creditorNumber) || serviceText(serviceName) || referenceId;
}

/** Some services have another name here than among the transactions. */
export function serviceText(service: string): string {
  return translate(`AUTO_DEBIT_PAGE.${service}`, { fallbackKey: serviceLabel(service) });
}

export function frequencyText({ frequency }: Mandate): string {
  return translate(`AUTO_DEBIT_PAGE.FREQUENCIES.${frequency}`, { fallbackKey: frequency });
}

/** "Transfert d’argent · Chaque mois · Loyer" */
export function mandateNote(mandate: Mandate): string {
  const parts = [serviceText(mandate.serviceName), frequencyText(mandate), mandate.reason];
  return parts.filter((part) => part && part !== mandateName(mandate)).join(' · ');
}

/** An amount that is no number is shown as it came. */
export function mandateAmount({ amount, currency }: Mandate): string {
  const value = tryParseNumber(amount);
  return value === undefined ? amount : formatMoney(value, { currency });
}
