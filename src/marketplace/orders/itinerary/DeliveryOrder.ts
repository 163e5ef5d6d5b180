import { dateOf } from '../../../core/values/dateOf';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import type { GeoPoint } from '../../../platform/position';
import { pointOf } from '../../../widgets/map/geoPoint';

/** What a delivery agent has to know of an order. */
export interface DeliveryOrder {
  /** With which the agent has found it. */
  number: string;
  orderLineNumber: string;
  orderDate: Date | undefined;
  /** The customer's phone number. */
  numClient: string;
  client: string;
  /** Empty where the customer has only marked the place, or none at all: whoever brings it can still call. */
  address: string;
  /** Nothing where the back end knows the address only. */
  at: GeoPoint | undefined;
}

export function readDeliveryOrder(number: string, data: unknown): DeliveryOrder {
  const fields = fieldsOf(data);
  const { orderLineNumber, orderDate, numClient, client, address } = fields;
  const [line, phone] = [textOf(orderLineNumber), textOf(numClient)];
  if (!line || !phone) throw new TypeError('The order can’t be delivered like this');
  return {
    number,
    orderLineNumber: line,
    orderDate: dateOf(orderDate),
    numClient: phone,
    client: textOf(client) ?? '',
    address: textOf(address) ?? '',
    at: pointOf(fields),
  };
}
