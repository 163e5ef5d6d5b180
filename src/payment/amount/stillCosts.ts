import { translate } from '../../core/translations/translate';
import { inTime } from '../../core/values/inTime';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';

const PATIENCE_MS = 4000;

/**
 * For `Payment.isAsAgreed`, where the order doesn't name what is taken on top: asks for it once more. Whoever has
 * agreed while nobody knew it has agreed to any. Without an answer in time the last known cost holds: an agent may be
 * waiting for the money. `gone` is the key of what is told where nothing has a cost any longer.
 */
export async function stillCosts(
  agreed: number | undefined,
  findCost: () => Promise<number | undefined>,
  gone = 'PAYMENT.FEES_CHANGED',
): Promise<boolean> {
  if (agreed === undefined) return true;
  const found = await whileWaiting(() =>
    inTime(
      findCost().then((cost) => ({ cost })),
      PATIENCE_MS,
    ),
  );
  if (!found || found.cost === agreed) return true;
  await showErrorDialog(translate(found.cost === undefined ? gone : 'PAYMENT.FEES_CHANGED'));
  return false;
}
