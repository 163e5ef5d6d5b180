import { useEffect, useRef } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { numberText } from '../../widgets/contacts/numberText';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { CountryFlag } from '../../widgets/images/CountryFlag';
import { NoticeLine } from '../../widgets/sections/NoticeLine';
import { BeneficiaryText } from './BeneficiaryText';
import { phoneOf, type Receiver, shownName } from './Receiver';
import styles from './ReceiverCard.module.css';

/** Who gets it, and the way back to choosing. */
export function ReceiverCard({ receiver, onChange }: { receiver: Receiver; onChange: () => unknown }) {
  const { name, ownerName } = receiver;
  const card = useRef<HTMLElement>(null);
  // The list that this person was chosen from is gone, and the focus with it.
  useEffect(() => card.current?.focus({ preventScroll: true }), []);
  return (
    <section ref={card} class={styles.card} aria-label={translate('BENEFICIARY')} tabIndex={-1}>
      <CountryFlag country={receiver.corridor.country} size={40} />
      <BeneficiaryText name={shownName(receiver)} number={numberText(phoneOf(receiver))}>
        {name && ownerName && (
          <p class={styles.owner}>
            <AppIcon name="success" size={16} />
            {translate('TRANSFERT_PAGE.BENEFICIARY', { params: { NAME: ownerName } })}
          </p>
        )}
      </BeneficiaryText>
      <button type="button" class={styles.change} onClick={onChange}>
        {translate('TRANSFERT_PAGE.CHANGE_RECEIVER')}
      </button>
      <NoticeLine text={receiver.notice} />
    </section>
  );
}
