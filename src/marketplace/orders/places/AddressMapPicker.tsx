import { useLayoutEffect, useMemo } from 'preact/hooks';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { MapView } from '../../../widgets/map/MapView';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../../widgets/useStore';
import styles from './AddressMapPicker.module.css';
import { AddressPicker, nameOf, type PickedLocation } from './AddressPicker';
import { PlaceSearchField } from './PlaceSearchField';

interface AddressMapPickerProps {
  /** With nothing when the customer leaves it. */
  onEnd: (place?: PickedLocation) => void;
}

/** A map on which the customer marks one place. It begins where the phone is. */
export function AddressMapPicker({ onEnd }: AddressMapPickerProps) {
  const picker = useStore(() => new AddressPicker(container));
  // Before anything can be typed: that would be taken for the address of an older place.
  useLayoutEffect(() => void picker.locateUser(), [picker]);
  const at = picker.point.value;
  const markers = useMemo(() => [{ id: 'place', at, name: translate('MARKETPLACE.LOCATION') }], [at]);
  const confirm = async () => {
    const place = await picker.confirm();
    if (place) onEnd(place);
  };
  return (
    <div class={styles.picker}>
      <div class={styles.map}>
        <MapView sight={picker.sight.value} markers={markers} onTap={(point) => picker.pick(point)} />
        <div class={styles.position}>
          <HeaderButton
            icon="my-position"
            label={translate('MARKETPLACE.MY_POSITION')}
            onTap={() => picker.locateUser()}
          />
        </div>
        <div class={styles.search}>
          <PlaceSearchField picker={picker} />
        </div>
      </div>
      <div class={styles.foot}>
        <PlaceNote picker={picker} />
        <ActionButtonRow
          continueLabel={translate('VALIDATE')}
          continueDisabled={!picker.mayConfirm.value}
          onContinue={confirm}
          onQuit={() => onEnd()}
        />
      </div>
    </div>
  );
}

/** What "confirm" takes while a name is typed, or what it waits for. Where none is found the search says what to do. */
function PlaceNote({ picker }: { picker: AddressPicker }) {
  const { isAskedFor, isLooking, isUnknown, proposal, suggestions } = picker;
  const text = () => {
    if (isLooking.value) return undefined;
    if (proposal.value) return nameOf(proposal.value);
    if (suggestions.problem || suggestions.value?.length === 0) return undefined;
    if (isAskedFor.value) return translate('MARKETPLACE.PLACE_TO_CHOOSE');
    return isUnknown.value ? translate('MARKETPLACE.PLACE_WITHOUT_ADDRESS') : undefined;
  };
  const note = text();
  return note ? <p role="status">{note}</p> : null;
}
