import type { Loaded } from '../../../backend/Loaded';
import { translate } from '../../../core/translations/translate';
import { inTime } from '../../../core/values/inTime';
import { pay } from '../../../payment/pay';
import { ReceiptDetails } from '../../../widgets/receipt/ReceiptDetails';
import { IconActionButton } from '../../../widgets/sheets/IconActionButton';
import { useEntry } from '../../../widgets/stack/EntryContext';
import type { Mandate } from './Mandate';
import { mandateReceipt } from './mandateReceipt';
import { revocation } from './revocation';

/** The customer may want to try again. */
const PATIENCE_MS = 5000;

interface MandateDetailSheetProps {
  mandate: Mandate;
  /** Where it stands. */
  list: Loaded<readonly Mandate[]>;
}

/** A payment that goes off by itself, and what can be done about it. */
export function MandateDetailSheet({ mandate, list }: MandateDetailSheetProps) {
  const { handle } = useEntry();
  const revoke = async () => {
    const end = await pay(revocation(mandate));
    if (end === 'cancelled') return;
    if (end === 'refused') {
      await inTime(list.load(), PATIENCE_MS);
      // It may have been stopped on another phone.
      if (list.value?.some(({ referenceId }) => referenceId === mandate.referenceId)) return;
    }
    handle.close();
    if (end !== 'refused') void list.loadAnew();
  };
  return (
    <ReceiptDetails
      receipt={mandateReceipt(mandate)}
      fileName={`paiement_${mandate.referenceId}.png`}
      phone={mandate.canCall ? mandate.creditorNumber : undefined}
    >
      {mandate.isRevocable && (
        <IconActionButton icon="close" label={translate('AUTO_DEBIT_PAGE.DELETE')} onTap={revoke} />
      )}
    </ReceiptDetails>
  );
}
