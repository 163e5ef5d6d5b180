import { useEffect } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { PhoneField } from '../../../widgets/fields/PhoneField';
import { BookField } from './BookField';
import { Choice } from './Choice';
import styles from './Choice.module.css';
import type { ContactChoice } from './ContactChoice';
import { KeepOffer } from './KeepOffer';

/** Whom the delivery agent calls. */
export function CheckoutNumberSection({ choice }: { choice: ContactChoice }) {
  const { book, kind, saved, ownNumber } = choice;
  useEffect(() => void book.entries.load(), [book]);
  return (
    <fieldset class={styles.choices} aria-label={translate('MARKETPLACE.CONTACT')}>
      <Choice
        group="contact"
        title={translate('MARKETPLACE.OWN_NUMBER', { params: { NUMBER: spacedNumber(ownNumber) } })}
        isOn={kind.value === 'OWN'}
        onTitle={() => choice.choose('OWN')}
      />
      <Choice
        group="contact"
        title={translate('MARKETPLACE.CHOOSE_CONTACT')}
        isOn={kind.value === 'SAVED'}
        onTitle={() => choice.choose('SAVED')}
      >
        <BookField
          book={book}
          hint={translate('MARKETPLACE.CHOOSE_NUMBER')}
          emptyText={translate('MARKETPLACE.NO_NUMBER')}
          nameOf={({ msisdn }) => spacedNumber(msisdn)}
          chosen={saved.value}
          onChoose={(number) => {
            saved.value = number;
          }}
        />
      </Choice>
      <Choice
        group="contact"
        title={translate('MARKETPLACE.CHOOSE_NEW_NUMBER')}
        isOn={kind.value === 'NEW'}
        onTitle={() => choice.choose('NEW')}
      >
        <PhoneField entry={choice.typed} label={translate('MARKETPLACE.PHONE_NUMBER')} required />
        {kind.value === 'NEW' && !choice.isKept && (
          <KeepOffer label={translate('MARKETPLACE.FAVORITE_NUMBER')} onKeep={() => choice.keep()} />
        )}
      </Choice>
    </fieldset>
  );
}
