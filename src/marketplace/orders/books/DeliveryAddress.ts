import type { ApiClient } from '../../../backend/ApiClient';
import { type Fields, numberOf, textOf } from '../../../core/values/fieldReaders';
import type { PickedLocation } from '../places/AddressPicker';
import { DeliveryBook } from './DeliveryBook';

/** A place where the customer has things brought. */
export interface DeliveryAddress extends PickedLocation {
  id: number;
}

export function deliveryAddresses(api: ApiClient): DeliveryBook<DeliveryAddress> {
  return new DeliveryBook(api, {
    path: '/market/client-address',
    read: deliveryAddressFromJson,
    addedKey: 'MARKETPLACE.ADD_ADDRESS',
  });
}

export function deliveryAddressFromJson({ id, address, latitude, longitude }: Fields) {
  const [key, text] = [numberOf(id), textOf(address)];
  if (key === undefined || !text) return undefined;
  return { id: key, address: text, at: { lat: numberOf(latitude) ?? 0, lng: numberOf(longitude) ?? 0 } };
}

/** As the back end takes a new one; `tel` is the customer's own number. */
export function deliveryAddressToJson({ address, at }: PickedLocation, tel: string): object {
  return { longitude: at.lng, latitude: at.lat, address, tel };
}
