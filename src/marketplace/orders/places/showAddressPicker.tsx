import { openOnTap } from '../../../backend/openOnTap';
import { translate } from '../../../core/translations/translate';
import { openPanel } from '../../../widgets/sheets/openPanel';
import type { PickedLocation } from './AddressPicker';

/** Lets the customer mark a place on the map; nothing when none is chosen. A finger on the map moves the map only. */
export function showAddressPicker(): Promise<PickedLocation | undefined> {
  return openOnTap(
    () => import('./AddressMapPicker'),
    ({ AddressMapPicker }) =>
      openPanel<PickedLocation>((layer) => <AddressMapPicker onEnd={(place) => layer.close(place)} />, {
        draggable: false,
        label: translate('MARKETPLACE.LOCATION'),
      }).result,
  );
}
