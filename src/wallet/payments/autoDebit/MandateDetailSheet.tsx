import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { pay } from '../../../payment/pay';
import { formatDateTimeLong } from '../../../widgets/dates/dateTexts';
import { FactSheet } from '../../../widgets/receipt/FactSheet';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { useEntry } from '../../../widgets/stack/EntryContext';
import type { Mandate } from './Mandate';
import { frequencyText, mandateAmount, mandateName } from './mandateTexts';
import { revocation } from './revocation';

interface MandateDetailSheetProps {
  mandate: Mandate;
  onRevoked: () => unknown;
}

export function MandateDetailSheet({ mandate, onRevoked }: MandateDetailSheetProps) {
  const { handle } = useEntry();
  const { creditorNumber, referenceId, paymentDate, paymentEndDate } = mandate;
  const dayOf = (date: Date | undefined) =>
    date && formatDateTimeLong(date, { withTime: false, separator: '/' });
  const revoke = async () => {
    if ((await pay(revocation(mandate))) !== 'sent') return;
    handle.close();
    await onRevoked();
  };
  return (
    <FactSheet
      title={mandateName(mandate)}
      amount={mandateAmount(mandate)}
      facts={[
        [translate('AUTO_DEBIT_PAGE.FREQUENCY'), frequencyText(mandate)],
        [translate('AUTO_DEBIT_PAGE.START'), dayOf(paymentDate)],
        [translate('AUTO_DEBIT_PAGE.END'), dayOf(paymentEndDate)],
        [translate('LAST_TRANSACTIONS_PAGE.NUMBER'), spacedNumber(creditorNumber)],
        [translate('RECAP_PAGE.REF'), referenceId],
      ]}
    >
      {mandate.isRevocable && <ActionButton label={translate('AUTO_DEBIT_PAGE.DELETE')} onTap={revoke} />}
    </FactSheet>
  );
}
