import { trackEvent } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { askPin } from '../../../session/askPin';
import { formatDateTimeLong } from '../../../widgets/dates/dateTexts';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { FactSheet } from '../../../widgets/receipt/FactSheet';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { OneButton } from '../../../widgets/sheets/ActionButtonRow';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import type { AutoDebitRepository } from './AutoDebitRepository';
import { explainFailure } from './explainFailure';
import type { Mandate } from './Mandate';
import { frequencyText, mandateAmount, mandateName } from './mandateTexts';

interface MandateDetailSheetProps {
  mandate: Mandate;
  repository: AutoDebitRepository;
  onRevoked: () => unknown;
}

export function MandateDetailSheet({ mandate, repository, onRevoked }: MandateDetailSheetProps) {
  const { handle } = useEntry();
  const { creditorNumber, referenceId, paymentDate, paymentEndDate } = mandate;
  const dayOf = (date: Date | undefined) =>
    date && formatDateTimeLong(date, { withTime: false, separator: '/' });
  const revoke = async () => {
    if (!(await revokeMandate(mandate, repository))) return;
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

/** True once the back end has agreed. */
async function revokeMandate({ referenceId }: Mandate, repository: AutoDebitRepository): Promise<boolean> {
  const secret = await askPin();
  if (!secret) return false;
  const msisdn = String(container.get(StoreData).data.msisdn);
  try {
    await whileWaiting(() => repository.revokeMandate(referenceId, msisdn, secret));
  } catch (error) {
    debugLog('A recurrent payment could not be stopped', error);
    const message = explainFailure(error, 'AUTO_DEBIT_PAGE.ERROR_REVOKE_OPERATION');
    trackEvent('failed_make_auto_debit_revocation', { message });
    await showErrorDialog(message);
    return false;
  }
  trackEvent('make_transaction_cancellation');
  await showSuccessDialog(
    translate('AUTO_DEBIT_PAGE.REVOKE_OPERATION_SUCCESS', { params: { ID: referenceId } }),
    { buttons: OneButton.CANCEL },
  );
  return true;
}
