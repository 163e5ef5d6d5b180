import { loadOnTap } from '../../../backend/loadOnTap';
import { translate } from '../../../core/translations/translate';
import { openPanel } from '../../../widgets/sheets/openPanel';
import type { PickedLocation } from './AddressPicker';

/** Lets the customer mark a place on the map; nothing when none is chosen. A finger on the map moves the map only. */
export async function showAddressPicker(): Promise<PickedLocation | undefined> {
  const { AddressMapPicker } = await loadOnTap(() => import('./AddressMapPicker'));
  return openPanel<PickedLocation>((layer) => <AddressMapPicker onEnd={(place) => layer.close(place)} />, {
    draggable: false,
    label: translate('MARKETPLACE.LOCATION'),
  }).result;
}
