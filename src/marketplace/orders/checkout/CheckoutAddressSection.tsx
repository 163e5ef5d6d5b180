import { useEffect } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { PlaceRow } from '../places/PlaceRow';
import { BookField } from './BookField';
import { Choice } from './Choice';
import styles from './Choice.module.css';
import { KeepOffer } from './KeepOffer';
import type { PlaceChoice } from './PlaceChoice';

/** Where the order is brought. */
export function CheckoutAddressSection({ choice }: { choice: PlaceChoice }) {
  const { book, kind, saved } = choice;
  useEffect(() => void book.entries.load(), [book]);
  return (
    <fieldset class={styles.choices} aria-label={translate('MARKETPLACE.ADDRESS')}>
      <Choice
        group="place"
        title={translate('MARKETPLACE.CHOOSE_ADDRESS')}
        isOn={kind.value === 'SAVED'}
        onTitle={() => choice.toggle('SAVED')}
        onMark={() => choice.chooseSaved()}
      >
        <BookField
          book={book}
          hint={translate('MARKETPLACE.CHOOSE_OF_ADDRESS')}
          emptyText={translate('MARKETPLACE.NO_ADDRESS')}
          nameOf={({ address }) => address}
          chosen={saved.value}
          onChoose={(place) => {
            saved.value = place;
          }}
        />
      </Choice>
      <Choice
        group="place"
        title={translate('MARKETPLACE.CHOOSE_NEW_ADDRESS')}
        isOn={kind.value === 'NEW'}
        onTitle={() => choice.toggle('NEW')}
        onMark={() => choice.markNew()}
      >
        {kind.value === 'NEW' && <NewPlace choice={choice} />}
      </Choice>
    </fieldset>
  );
}

function NewPlace({ choice }: { choice: PlaceChoice }) {
  return (
    <>
      <PlaceRow onPick={(place) => choice.takeMarked(place)} />
      {choice.marked.value && (
        <>
          <AppTextField label={translate('MARKETPLACE.ADDRESS')} value={choice.text} lines={2} />
          {!choice.isKept && (
            <KeepOffer label={translate('MARKETPLACE.FAVORITE_ADDRESS')} onKeep={() => choice.keep()} />
          )}
        </>
      )}
    </>
  );
}
