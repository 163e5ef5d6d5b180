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
    read: deliveryAddressFromJson,
    addedKey: 'MARKETPLACE.ADD_ADDRESS',
  });
}

export function deliveryAddressFromJson(row: Fields): DeliveryAddress | undefined {
  const [id, address] = [numberOf(row.id), textOf(row.address)];
  return id === undefined || !address ? undefined : { id, address, at: pointOf(row) };
}

/** As the back end takes a new one; `tel` is the customer's own number. */
export function deliveryAddressToJson({ address, at }: PickedLocation, tel: string): object {
  return { longitude: at.lng, latitude: at.lat, address, tel };
}
