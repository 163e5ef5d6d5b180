import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { FormerPrice } from '../cards/FormerPrice';
import { frequencyText } from './frequencyText';
import { isPaidOnce, type OfferPass } from './ServiceOffer';
import styles from './ServiceOfferCard.module.css';

/** What a service costs, and for how long. */
export function ServiceOfferCard({ pass, onTap }: { pass: OfferPass; onTap: () => Promise<void> }) {
  const { price, normalPrice = price, frequency } = pass;
  return (
    <li class={styles.pass}>
      <span class={styles.price}>
        <strong>{formatMoney(price)}</strong> {frequencyText(frequency)}
        {price < normalPrice && <FormerPrice price={normalPrice} />}
      </span>
      <ActionButton
        label={translate(isPaidOnce(pass) ? 'MARKETPLACE.BUY' : 'MARKETPLACE.SUBSCRIBE')}
        onTap={onTap}
      />
    </li>
  );
}
