/*
 * Shows the lines of one order with their state, and lets the customer cancel those still pending.
 * The order is looked up in the shared store by its id at each render, never kept here. Opening it
 * notes the visit and reads the list again; a cancellation goes through the store, which calls
 * `onLeave` after a success.
 */
import { useEffect } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { imageFromSource } from '../../../widgets/images/imageFromSource';
import { CardList } from '../../../widgets/sections/CardList';
import { PlainMessage } from '../../../widgets/sections/PlainMessage';
import { TextButton } from '../../../widgets/sheets/TextButton';
import { TotalRow } from '../../catalogue/cards/TotalRow';
import styles from './OrderListItem.module.css';
import type { OrdersStore } from './OrdersStore';
import { deliveryCostOf, type OrderLine } from './PlacedOrder';

interface OrderListItemProps {
  store: OrdersStore;
  id: number;
  /**
   * Called after a cancellation, and also when the order is no longer in the list.
   */
  onLeave: () => void;
}

/** What was ordered, and how far it is. */
export function OrderListItem({ store, id, onLeave }: OrderListItemProps) {
  const order = store.find(id);
  // Neither call is waited for, and both catch their own failures, so the order shows at once from
  // the list that is there.
  useEffect(() => {
    void store.noteVisit();
    void store.lookAgain();
  }, [store]);
  // The list may have lost it when it was read anew.
  useEffect(() => {
    // Leaving closes a panel of the parent, so it waits for an effect instead of happening in the
    // middle of a render.
    if (!order) onLeave();
  }, [order, onLeave]);
  // Has to stay below the hooks, which must run in the same order at each render.
  if (!order) return null;
  const { orderNumber, orderLines, totalAmount } = order;
  // With a total of 250 and lines of 100 and 120 this is 30. Once a line is cancelled or has no
  // price it is undefined, and the row is left out.
  const deliveryCost = deliveryCostOf(order);
  const total = orderLines.length > 0 && totalAmount !== undefined && <TotalRow total={totalAmount} />;
  return (
    <BasicPage
      header={<PageHeader title={`${translate('MARKETPLACE.CART_NUMBER')}${orderNumber}`} />}
      bottom={total}
    >
      {orderLines.length ? (
        <CardList>
          {orderLines.map((line) => (
            <li key={line.orderLineNumber} class={styles.line}>
              {imageFromSource(line.image, { width: 76, height: 76, fit: 'cover' })}
              <div class={styles.texts}>
                <h2>{line.name}</h2>
                <p>{translate('MARKETPLACE.QUANTITY', { params: { COUNT: line.quantity } })}</p>
                <div class={styles.end}>
                  {line.totalPrice !== undefined && <strong>{formatMoney(line.totalPrice)}</strong>}
                  <LineState line={line} onCancel={() => store.cancelOrderLine(order, line, onLeave)} />
                </div>
              </div>
            </li>
          ))}
          {deliveryCost !== undefined && (
            <li class={styles.delivery}>
              {translate('MARKETPLACE.COST_DELIVERY')}
              <strong>{formatMoney(deliveryCost)}</strong>
            </li>
          )}
        </CardList>
      ) : (
        <PlainMessage>{translate('MARKETPLACE.ORDER_MISSING')}</PlainMessage>
      )}
    </BasicPage>
  );
}

function LineState({ line, onCancel }: { line: OrderLine; onCancel: () => Promise<void> }) {
  const { status, isPhysical } = line;
  // Comes before the test for `isPhysical`: a pending line can be cancelled whether or not it is
  // brought to somebody.
  if (status === 'PENDING') {
    return <TextButton icon="close" label={translate('MARKETPLACE.CANCEL_LINE')} onTap={onCancel} />;
  }
  if (!isPhysical) return null;
  // "DELIVERED" looks for `MARKETPLACE.PANIER.DELIVERED`; a status without a text of its own reads
  // as under way.
  const name = translate(`MARKETPLACE.PANIER.${status}`, { fallbackKey: 'MARKETPLACE.PANIER.UNDER_WAY' });
  return <span class={styles.state}>{name}</span>;
}
