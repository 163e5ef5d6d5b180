import { translate } from '../../core/translations/translate';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';

/**
 * For `Payment.isAsAgreed`, where the order doesn't name what is taken on top: asks for it once more. Whoever has
 * agreed while nobody knew it has agreed to any.
 */
export async function stillCosts(
  agreed: number | undefined,
  findCost: () => Promise<number | undefined>,
): Promise<boolean> {
  if (agreed === undefined || (await whileWaiting(findCost)) === agreed) return true;
  await showErrorDialog(translate('PAYMENT.FEES_CHANGED'));
  return false;
}
