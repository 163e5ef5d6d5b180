import type { ApiClient } from '../../../backend/ApiClient';
import { type Fields, numberOf, textOf } from '../../../core/values/fieldReaders';
import { nationalNumber } from '../../../core/values/phoneNumber';
import { DeliveryBook } from './DeliveryBook';

/** Somebody whom the delivery agent may call. */
export interface DeliveryNumber {
  id: number;
  msisdn: string;
}

export function deliveryNumbers(api: ApiClient): DeliveryBook<DeliveryNumber> {
  return new DeliveryBook(api, {
    path: '/market/client-msisdn',
    read: readDeliveryNumber,
    contentOf: ({ msisdn }) => msisdn,
    addedKey: 'MARKETPLACE.ADD_NUMBER',
  });
}

function readDeliveryNumber({ id, msisdn }: Fields): DeliveryNumber | undefined {
  const [key, number] = [numberOf(id), textOf(msisdn)];
  return key === undefined || !number ? undefined : { id: key, msisdn: nationalNumber(number) };
}

export function deliveryNumberToJson(msisdn: string): object {
  return { type: '', msisdn };
}
