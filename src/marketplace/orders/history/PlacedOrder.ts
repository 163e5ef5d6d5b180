import { addMoney } from '../../../core/values/addMoney';
import { dateOf } from '../../../core/values/dateOf';
import { type Fields, fieldsOf, numberOf, partsOf, textOf } from '../../../core/values/fieldReaders';

/** An order that the customer has made. */
export interface PlacedOrder {
  id: number;
  orderNumber: string;
  totalAmount: number | undefined;
  orderDate: Date | undefined;
  orderLines: readonly OrderLine[];
}

export interface OrderLine {
  orderLineNumber: string;
  name: string;
  image: string;
  quantity: string;
  totalPrice: number | undefined;
  /** "PENDING" while it can be cancelled. */
  status: string;
  /** It is brought to somebody. */
  isPhysical: boolean;
}

export function isCancelled({ status }: OrderLine): boolean {
  return /^CANCELL?ED$/.test(status);
}

/**
 * What the order costs beyond its products. Nothing while that is unknown: nobody says whether a total still holds what
 * was cancelled.
 */
export function deliveryCostOf({ totalAmount, orderLines }: PlacedOrder): number | undefined {
  const prices = orderLines.map((line) => (isCancelled(line) ? undefined : line.totalPrice));
  if (totalAmount === undefined || !prices.every((price) => price !== undefined)) return undefined;
  const cost = addMoney(totalAmount, -addMoney(...prices));
  return cost > 0 ? cost : undefined;
}

export function readOrder(row: Fields): PlacedOrder | undefined {
  const [id, orderNumber] = [numberOf(row.id), textOf(row.orderNumber)];
  if (id === undefined || !orderNumber) return undefined;
  return {
    id,
    orderNumber,
    totalAmount: numberOf(row.totalAmount),
    orderDate: dateOf(row.orderDate),
    orderLines: partsOf(row.orderLines, readOrderLine),
  };
}

function readOrderLine(row: Fields): OrderLine {
  const { name, image, typeProduct } = fieldsOf(row.product);
  return {
    orderLineNumber: textOf(row.orderLineNumber) ?? '',
    name: textOf(name) ?? '',
    image: textOf(image) ?? '',
    quantity: textOf(row.quantity) ?? '',
    totalPrice: numberOf(row.totalPrice),
    status: textOf(row.status) ?? '',
    isPhysical: typeProduct === 'PHYSICAL',
  };
}
