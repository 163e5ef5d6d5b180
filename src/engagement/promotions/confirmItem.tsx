import { translate } from '../../core/translations/translate';
import { askToConfirm } from '../../widgets/dialogs/askToConfirm';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { canBeSeen } from '../../widgets/images/canBeSeen';
import { imageProviderFor } from '../../widgets/images/imageProviderFor';
import { Picture } from '../../widgets/images/Picture';
import type { PromotedItem } from '../ads/PromotedItem';
import styles from './confirmItem.module.css';

/**
 * Asks before something is dialled or bought; `effect` is what comes of a yes. The words of many offers, and their
 * prices, stand in the picture alone: without anything that says what it is, nobody is asked.
 */
export async function confirmItem(
  { title, description, media }: PromotedItem,
  effect: string,
  news?: string,
): Promise<boolean> {
  const address = media ? imageProviderFor(media) : null;
  const isSeen = address !== null && (await canBeSeen(address));
  if (!title && !description && !isSeen) {
    await showErrorDialog(translate('PROMOTION.UNREADABLE'));
    return false;
  }
  const [question = '', ...details] = [title, description, effect].filter(Boolean);
  const isInWords = title && description;
  return askToConfirm(question, {
    image: isSeen && !isInWords && (
      <span class={styles.picture}>
        <Picture address={address} alt="" width="100%" />
      </span>
    ),
    secondMessage: [news, ...details].filter(Boolean).join('\n'),
    okLabel: translate('VALIDATE'),
  });
}
