/*
 * Shows an accepted receiver with flag, name and number, and offers a button to choose another. It
 * keeps no state: the button only calls onClear, and the owner of the receiver decides what else
 * is emptied with it.
 */
import { translate } from '../../../core/translations/translate';
import { numberText } from '../../../widgets/contacts/numberText';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { CountryFlag } from '../../../widgets/images/CountryFlag';
import { phoneOf, type Receiver, shownName } from './Receiver';
import styles from './ReceiverCard.module.css';

/** Who gets the money, large enough to notice a mistake. */
export function ReceiverCard({ receiver, onClear }: { receiver: Receiver; onClear: () => unknown }) {
  // The line with ownerName needs both names: it sets the owner beside the name already known, so
  // a receiver without a name gets no such line.
  const { name, ownerName, corridor } = receiver;
  return (
    <section class={styles.card} aria-label={translate('BENEFICIARY')}>
      <CountryFlag country={corridor.country} size={40} />
      <div class={styles.who}>
        {shownName(receiver) && <p class={styles.name}>{shownName(receiver)}</p>}
        <p class={styles.number}>{numberText(phoneOf(receiver))}</p>
        {name && ownerName && (
          <p class={styles.owner}>
            <AppIcon name="success" size={16} />
            {translate('TRANSFERT_PAGE.BENEFICIARY', { params: { NAME: ownerName } })}
          </p>
        )}
      </div>
      <button type="button" class={styles.clear} onClick={onClear}>
        {translate('TRANSFERT_PAGE.CHANGE_RECEIVER')}
      </button>
    </section>
  );
}
