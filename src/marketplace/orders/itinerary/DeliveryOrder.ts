import { dateOf } from '../../../core/values/dateOf';
import { fieldsOf, numberOf, textOf } from '../../../core/values/fieldReaders';
import type { GeoPoint } from '../../../platform/position';
import { geoPoint } from '../../../widgets/map/geoPoint';

/** What a delivery agent has to know of an order. */
export interface DeliveryOrder {
  /** With which the agent has found it. */
  number: string;
  orderLineNumber: string;
  orderDate: Date | undefined;
  /** The customer's phone number. */
  numClient: string;
  client: string;
  address: string;
  /** Nothing where the back end knows the address only. */
  at: GeoPoint | undefined;
}

export function deliveryOrderFromJson(number: string, data: unknown): DeliveryOrder {
  const { orderLineNumber, orderDate, numClient, client, address, latitude, longitude } = fieldsOf(data);
  const [line, phone, place] = [textOf(orderLineNumber), textOf(numClient), textOf(address)];
  if (!line || !phone || !place) throw new TypeError('The order can’t be delivered like this');
  const [lat, lng] = [numberOf(latitude) ?? 0, numberOf(longitude) ?? 0];
  return {
    number,
    orderLineNumber: line,
    orderDate: dateOf(orderDate),
    numClient: phone,
    client: textOf(client) ?? '',
    address: place,
    at: lat || lng ? geoPoint(lat, lng) : undefined,
  };
}
