/*
 * Draws the receiver field of a transfer: a number input with a country list in front of it.
 * Nothing is kept here. What is shown comes from the signals of the given ReceiverStore, and
 * typing, picking a contact or changing the country goes back to that store, whose new values draw
 * the field again.
 */
import { translate } from '../../../core/translations/translate';
import { corridorList } from '../../../widgets/contacts/corridors';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { CountryFlag } from '../../../widgets/images/CountryFlag';
import { NumberPicker } from '../receiver/NumberPicker';
import { msisdnPattern } from '../receiver/numberPatterns';
import styles from './ReceiverPicker.module.css';
import type { ReceiverStore } from './ReceiverStore';
import { RECENT_RECEIVERS } from './transferPayment';

interface ReceiverPickerProps {
  receiver: ReceiverStore;
  /** The customer has just taken another choice back. */
  takesFocus: boolean;
}

/** Asks who gets the money, at home or in another country. */
export function ReceiverPicker({ receiver, takesFocus }: ReceiverPickerProps) {
  // These are the signals themselves. Reading `.value` further down, during rendering, is what
  // subscribes the component to them.
  const { receiverInput, receiverError, selectedCorridor } = receiver;
  const corridors = corridorList();
  return (
    <NumberPicker
      typed={receiverInput}
      onType={(text) => receiver.onReceiverTyped(text)}
      error={receiverError.value && translate(`TRANSFERT_PAGE.${receiverError.value}`)}
      prefix={<CorridorSelect receiver={receiver} />}
      takesFocus={takesFocus}
      favoritesKey={RECENT_RECEIVERS}
      numberPattern={msisdnPattern(corridors)}
      corridors={corridors}
      countryCode={selectedCorridor.value.initial}
      onSelect={(contact) => receiver.choosingReceiver(contact)}
    />
  );
}

/**
 * The country is known to the list by its calling code alone: `initial` is both the option's value
 * and what selectCorridor looks up, so of two entries with the same code the first would be taken.
 * Changing it keeps the typed number and only takes the error away.
 */
function CorridorSelect({ receiver }: { receiver: ReceiverStore }) {
  const { initial, country } = receiver.selectedCorridor.value;
  return (
    <span class={styles.corridor}>
      <CountryFlag country={country} />+{initial}
      <AppIcon name="chevron-down" size={16} />
      <select
        aria-label={translate('TRANSFERT_PAGE.COUNTRY')}
        value={initial}
        onChange={({ currentTarget }) => receiver.selectCorridor(currentTarget.value)}
      >
        {corridorList().map((entry) => (
          <option key={entry.initial} value={entry.initial}>
            {translate(`COUNTRIES.${entry.country.toUpperCase()}`, { fallbackKey: entry.countryName })} +
            {entry.initial}
          </option>
        ))}
      </select>
    </span>
  );
}
