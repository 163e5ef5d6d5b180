import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { imageFromSource } from '../../../widgets/images/imageFromSource';
import { PictureCard } from '../../../widgets/sections/PictureCard';
import { openBucket } from './openBucket';
import type { TvBucket } from './TvBucket';
import styles from './TvBucketCard.module.css';

export function TvBucketCard({ bucket }: { bucket: TvBucket }) {
  const { imageUrl, icon, name, keywords } = bucket;
  return (
    <PictureCard onTap={() => openBucket(bucket)}>
      {imageFromSource(imageUrl ?? '', { width: '100%', height: 170, fit: 'cover' })}
      <span class={styles.foot}>
        {icon && imageFromSource(icon, { width: 40, height: 40, fit: 'cover' })}
        <span class={styles.texts}>
          <strong>{name}</strong>
          <span class={styles.keywords}>{keywords}</span>
        </span>
        <Badges bucket={bucket} />
      </span>
    </PictureCard>
  );
}

function Badges({ bucket: { isFree, isSubscribed, price } }: { bucket: TvBucket }) {
  return (
    <span class={styles.badges}>
      {isFree && <span class={styles.free}>{translate('CORNER_TV.IS_FREE')}</span>}
      {isFree && isSubscribed && <span class={styles.subscribed}>{translate('CORNER_TV.IS_SUBSCRIBE')}</span>}
      {isSubscribed === false && price && <span class={styles.price}>{priceText(price)}</span>}
    </span>
  );
}

function priceText({ amount, frequency }: NonNullable<TvBucket['price']>): string {
  return translate('CORNER_TV.PASS', {
    params: {
      AMOUNT: formatMoney(amount),
      FREQUENCY: translate(`CORNER_TV.PASS_FREQUENCIES.${frequency}`, { fallbackKey: frequency }),
    },
  });
}
