import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { Spoken } from '../../../widgets/Spoken';
import styles from './FormerPrice.module.css';

/** What something costs without its offer. Only the eyes see that it is crossed out. */
export function FormerPrice({ price }: { price: number }) {
  return (
    <s class={styles.former}>
      <Spoken>{translate('MARKETPLACE.INSTEAD_OF')} </Spoken>
      {formatMoney(price)}
    </s>
  );
}
