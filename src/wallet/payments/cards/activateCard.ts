import { reasonOf } from '../../../backend/reasonOf';
import { translate } from '../../../core/translations/translate';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileAsking } from '../../../widgets/wait/whileAsking';
import { confirmCard } from './confirmCard';
import { isCardWaiting } from './isCardWaiting';

/** For whoever comes for a card: it may not be there yet. */
export async function activateCard(): Promise<void> {
  let isWaiting: boolean;
  try {
    isWaiting = await whileAsking(isCardWaiting);
  } catch (error) {
    await showErrorDialog(reasonOf(error, 'CARD_ASSOCIATION', 'NO_RETURN_ERROR'));
    return;
  }
  if (isWaiting) await confirmCard();
  else await showErrorDialog(translate('ACTIVATE_CARD.NONE'));
}
