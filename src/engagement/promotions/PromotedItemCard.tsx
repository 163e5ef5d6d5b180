import { translate } from '../../core/translations/translate';
import { formatDate } from '../../widgets/dates/formatDate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import type { PromotedItem } from '../ads/PromotedItem';
import { InfoCard } from './InfoCard';
import { OfferPicture } from './OfferPicture';
import styles from './PromotedItemCard.module.css';
import { performItemActions } from './performItemActions';

/** An offer with its picture, its last day and what the customer can do about it. */
export function PromotedItemCard({ item }: { item: PromotedItem }) {
  const { endDate, action, extra } = item;
  const actionLabel = extra?.actiontext;
  const canAct = action !== undefined && typeof actionLabel === 'string';
  return (
    <InfoCard
      color="var(--color-outline)"
      top={<OfferPicture item={item} />}
      title={endDate && <span class={styles.until}>{untilText(endDate)}</span>}
      footer={
        canAct && (
          <span class={styles.action}>
            <span>{translate(actionLabel)}</span>
            <AppIcon name="forward" size={16} />
          </span>
        )
      }
      onTap={canAct ? () => performItemActions(item) : undefined}
    />
  );
}

function untilText(endDate: Date): string {
  return translate('TILL', { params: { DATE: formatDate(endDate, 'd MMMM') } });
}
