import { useEffect, useRef } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { ownNumbers } from '../../session/ownNumbers';
import { ContactList } from '../../widgets/contacts/ContactList';
import { corridorName } from '../../widgets/contacts/corridors';
import { FavoritesStrip } from '../../widgets/favorites/FavoritesStrip';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { CountryFlag } from '../../widgets/images/CountryFlag';
import type { Receiver } from './Receiver';
import type { ReceiverChoice } from './ReceiverChoice';
import styles from './ReceiverPicker.module.css';

interface ReceiverPickerProps<R extends Receiver> {
  choice: ReceiverChoice<R>;
  /** The customer has just taken another choice back. */
  takesFocus: boolean;
}

/** A field for a number over the people whom it may be for. */
export function ReceiverPicker<R extends Receiver>({ choice, takesFocus }: ReceiverPickerProps<R>) {
  const { isForBoxes } = choice.rules.value;
  const corridors = choice.corridors.value;
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (takesFocus) place.current?.querySelector('input')?.focus();
  }, []);
  return (
    <div ref={place} class={styles.picker}>
      <AppTextField
        label={translate(isForBoxes ? 'SERVICES_NAME.MSISDN_PLACEHOLDER' : 'ENTER_PHONE_NUMBER')}
        value={choice.typed}
        onChange={(text) => choice.type(text)}
        error={choice.problem.value}
        prefix={corridors.length > 1 && <CorridorSelect choice={choice} />}
        autoComplete="off"
        required
      />
      {isForBoxes ? <KeptBoxes choice={choice} /> : <People choice={choice} />}
    </div>
  );
}

function People<R extends Receiver>({ choice }: { choice: ReceiverChoice<R> }) {
  const { favoritesKey, numberPattern, takesMyself } = choice.rules.value;
  return (
    <div class={styles.people}>
      <ContactList
        favoritesKey={favoritesKey}
        numberPattern={numberPattern}
        corridors={choice.corridors.value}
        countryCode={choice.corridor.value.initial}
        searchText={choice.searched.value}
        ownNumbers={takesMyself ? ownNumbers() : []}
        onSelect={(contact) => choice.choose(contact)}
      />
    </div>
  );
}

function KeptBoxes<R extends Receiver>({ choice }: { choice: ReceiverChoice<R> }) {
  const isTyped = choice.isNumberTyped.value;
  return (
    <FavoritesStrip
      favoritesKey={choice.rules.value.favoritesKey}
      icon="internet-maison"
      candidate={isTyped ? { value: choice.typed.value, isUnchecked: true } : undefined}
      hidesList={isTyped}
      onPick={({ value, name }) => choice.choose({ msisdn: value, name })}
    />
  );
}

function CorridorSelect<R extends Receiver>({ choice }: { choice: ReceiverChoice<R> }) {
  const { initial, country } = choice.corridor.value;
  return (
    <span class={styles.corridor}>
      <CountryFlag country={country} />+{initial}
      <AppIcon name="chevron-down" size={16} />
      <select
        aria-label={translate('TRANSFERT_PAGE.COUNTRY')}
        value={initial}
        onChange={({ currentTarget }) => choice.selectCorridor(currentTarget.value)}
      >
        {choice.corridors.value.map((entry) => (
          <option key={entry.initial} value={entry.initial}>
            {corridorName(entry)} +{entry.initial}
          </option>
        ))}
      </select>
    </span>
  );
}
