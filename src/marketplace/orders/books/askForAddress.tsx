import { type Signal, signal } from '@preact/signals';
import { useEffect } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { isBlankText } from '../../../core/values/hasLength';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import styles from '../askForNumber.module.css';
import type { PickedLocation } from '../places/AddressPicker';
import { PlaceRow } from '../places/PlaceRow';
import { showAddressPicker } from '../places/showAddressPicker';

/** Asks for a place on the map, and what the customer calls it. Nothing when the customer leaves it. */
export async function askForAddress(): Promise<PickedLocation | undefined> {
  const place = signal<PickedLocation | undefined>(undefined);
  const name = signal('');
  const isSure = await showAppBottomSheet(<AddAddressForm place={place} name={name} />, {
    mayContinue: () => place.value !== undefined && !isBlankText(name.value),
    label: translate('MARKETPLACE.NEW_ADDRESS'),
    okLabel: translate('MARKETPLACE.ADD'),
    cancelLabel: translate('CANCEL'),
  });
  return isSure && place.value ? { address: name.value.trim(), at: place.value.at } : undefined;
}

interface AddAddressFormProps {
  place: Signal<PickedLocation | undefined>;
  name: Signal<string>;
}

/** It begins with the map. */
function AddAddressForm({ place, name }: AddAddressFormProps) {
  const take = (picked?: PickedLocation) => {
    if (picked) place.value = picked;
  };
  useEffect(() => void showAddressPicker().then(take), []);
  return (
    <div class={styles.form}>
      <h2>{translate('MARKETPLACE.NEW_ADDRESS')}</h2>
      <PlaceRow place={place.value} onPick={take} />
      <AppTextField label={translate('MARKETPLACE.FORM_NAME')} value={name} required />
    </div>
  );
}
