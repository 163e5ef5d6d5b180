import { useEffect, useRef } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { ContactWrapper } from '../../../widgets/contacts/ContactWrapper';
import { corridorList } from '../../../widgets/contacts/corridors';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { CountryFlag } from '../../../widgets/images/CountryFlag';
import { payableNumbers } from './numberPatterns';
import styles from './ReceiverPicker.module.css';
import type { ReceiverStore } from './ReceiverStore';
import { RECENT_RECEIVERS } from './showTransferReceipt';

interface ReceiverPickerProps {
  receiver: ReceiverStore;
  /** The customer has just taken another choice back. */
  takesFocus: boolean;
}

/** A number field over the people whom money can be sent to. */
export function ReceiverPicker({ receiver, takesFocus }: ReceiverPickerProps) {
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (takesFocus) place.current?.querySelector('input')?.focus();
  }, []);
  const corridors = corridorList();
  const { corridor, typed, problem } = receiver;
  return (
    <div ref={place} class={styles.picker}>
      <AppTextField
        label={translate('ENTER_PHONE_NUMBER')}
        value={typed}
        onChange={(text) => receiver.type(text)}
        error={problem.value && translate(`TRANSFERT_PAGE.${problem.value}`)}
        prefix={<CorridorSelect receiver={receiver} />}
        inputMode="tel"
        autoComplete="off"
        required
      />
      <div class={styles.people}>
        <ContactWrapper
          favoritesKey={RECENT_RECEIVERS}
          numberPattern={payableNumbers(corridors)}
          corridors={corridors}
          countryCode={corridor.value.initial}
          searchText={typed.value}
          onSelect={(contact) => receiver.choose(contact)}
        />
      </div>
    </div>
  );
}

function CorridorSelect({ receiver }: { receiver: ReceiverStore }) {
  const { initial, country } = receiver.corridor.value;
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
