import { reasonOf } from '../../backend/reasonOf';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { whileAsking } from '../../widgets/wait/whileAsking';
import { AdsService } from '../ads/AdsService';
import type { PromotedItem } from '../ads/PromotedItem';

/** Pages show an advertisement for as long as the app is open: its price may be yesterday's. */
export async function readOfferAgain(offer: PromotedItem): Promise<PromotedItem | undefined> {
  try {
    const current = await whileAsking(() => container.get(AdsService).readAgain(offer));
    if (current) return current;
    await showErrorDialog(translate('PROMOTION.OVER'));
  } catch (error) {
    await showErrorDialog(reasonOf(error, 'PROMOTION', 'PROMOTION.UNREADABLE'));
  }
  return undefined;
}
