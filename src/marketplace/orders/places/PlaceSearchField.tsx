import { useRef } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { ListRow } from '../../../widgets/sections/ListRow';
import { useLoadedAgain } from '../../../widgets/stack/useLoadedAgain';
import { Spinner } from '../../../widgets/wait/Spinner';
import type { AddressPicker } from './AddressPicker';
import styles from './PlaceSearchField.module.css';

/** Proposes places while a name is typed. */
export function PlaceSearchField({ picker }: { picker: AddressPicker }) {
  const { suggestions } = picker;
  useLoadedAgain(suggestions);
  const { value: places, problem, isLoading } = suggestions;
  const field = useRef<HTMLInputElement>(null);
  const isEntered = useRef(false);
  const enter = () => {
    isEntered.current = true;
    picker.beginSearch();
  };
  // Whoever taps the address of one place wants to type another's. At the focus the browser has yet to set the cursor.
  const selectOnce = () => {
    if (isEntered.current) field.current?.select();
    isEntered.current = false;
  };
  return (
    <search class={styles.search} onFocusIn={enter}>
      <AppTextField
        label=""
        hint={translate('MARKETPLACE.INPUT_AN_ADDRESS')}
        value={picker.text}
        onChange={(text) => picker.search(text)}
        prefix={isLoading ? <Spinner size={20} /> : <AppIcon name="search" size={20} />}
        control={field}
        onTap={selectOnce}
        inputMode="search"
        autoComplete="off"
      />
      {places && places.length > 0 && (
        <ul class={styles.places}>
          {places.map((place) => (
            <li key={place.placeId}>
              <ListRow
                mark={<AppIcon name="agence" size={20} />}
                title={place.mainText}
                note={place.secondaryText}
                onTap={() => picker.follow(place)}
              />
            </li>
          ))}
        </ul>
      )}
      {(problem || places?.length === 0) && (
        <p class={styles.notice} role="status">
          {problem ?? translate('MARKETPLACE.NO_ADDRESS_MATCH')}
        </p>
      )}
    </search>
  );
}
