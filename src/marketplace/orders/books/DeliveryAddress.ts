import type { ApiClient } from '../../../backend/ApiClient';
import { type Fields, numberOf, textOf } from '../../../core/values/fieldReaders';
import { pointOf } from '../../../widgets/map/geoPoint';
import type { PickedLocation } from '../places/AddressPicker';
import { DeliveryBook } from './DeliveryBook';

/** A place where the customer has things brought. */
export interface DeliveryAddress extends DeliveryPlace {
  id: number;
}

/** Some are known by their address only. */
export type DeliveryPlace = Pick<PickedLocation, 'address'> & Partial<PickedLocation>;

export function deliveryAddresses(api: ApiClient): DeliveryBook<DeliveryAddress> {
  return new DeliveryBook(api, {
    path: '/market/client-address',
    read: readDeliveryAddress,
    isOffered: ({ address }) => address !== '',
    contentOf: ({ address }) => address,
    addedKey: 'MARKETPLACE.ADD_ADDRESS',
  });
}

/** The back end also keeps some whose address is the word "null": they come without any. */
function readDeliveryAddress(row: Fields): DeliveryAddress | undefined {
  const id = numberOf(row.id);
  return id === undefined ? undefined : { id, address: textOf(row.address) ?? '', at: pointOf(row) };
}

/** As the back end takes a new one; `tel` is the customer's own number. */
export function deliveryAddressToJson({ address, at }: PickedLocation, tel: string): object {
  return { longitude: at.lng, latitude: at.lat, address, tel };
}
