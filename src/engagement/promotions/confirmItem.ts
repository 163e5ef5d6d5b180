import { loadOnTap } from '../../backend/loadOnTap';
import { translate } from '../../core/translations/translate';
import type { PromotedItem } from '../ads/PromotedItem';

/** Asks before something is dialled or bought. */
export async function confirmItem(
  { title = '', description = '' }: PromotedItem,
  forWhom = '',
  news = '',
): Promise<boolean> {
  const { askToConfirm } = await loadOnTap(() => import('../../widgets/dialogs/askToConfirm'));
  return askToConfirm(title || description, {
    secondMessage: [news, title && description, forWhom].filter(Boolean).join('\n'),
    okLabel: translate('VALIDATE'),
  });
}
