/*
 * Lists what is known of an order as labelled rows, built first as pairs of a key and a value. The
 * key picks the translated label and also serves as the row's key, so it has to be unique.
 */
import { translate } from '../../../core/translations/translate';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { formatDateTimeLong } from '../../../widgets/dates/dateTexts';
import { RecapRow } from '../../../widgets/receipt/RecapRow';
import styles from './DeliveryDetailsCard.module.css';
import type { DeliveryOrder } from './DeliveryOrder';

/** All that an agent can know about an order. */
export function DeliveryDetailsCard({ order }: { order: DeliveryOrder }) {
  const { orderLineNumber, orderDate, client, address, at, numClient } = order;
  const text = (key: string) => translate(`MARKETPLACE.DELIVERY_ITINERARY.${key}`);
  // A value that is missing or empty drops its whole row, label included. Coordinates become text
  // first, so a latitude of 0 still shows.
  const rows = [
    ['ORDER_NUMBER', orderLineNumber],
    ['COMPLETED_ON', orderDate && formatDateTimeLong(orderDate, { withTime: false, separator: '/' })],
    ['CUSTOMER', client],
    ['ADRESS', address],
    ['LOCATION', at && `${text('LAT')} ${at.lat}, ${text('LNG')} ${at.lng}`],
    ['CUSTOMER_CONTACT', storedNumberText(numClient)],
  ] as const;
  return (
    <>
      <h2 class={styles.title}>{text('DELIVERY_DETAILS')}</h2>
      <dl>
        {rows.map(
          ([key, value]) =>
            value && (
              <RecapRow key={key} label={text(key)}>
                {value}
              </RecapRow>
            ),
        )}
      </dl>
    </>
  );
}
