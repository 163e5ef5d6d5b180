/*
 * Lists the customer's orders and opens one in a panel on a tap. The page makes one `OrdersStore`,
 * loads it, and leaves it to `LoadedList` to show what has come. Each card hands the same store on
 * to its panel, so that what is read anew or cancelled there changes the list behind it too.
 */
import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { formatDateTimeLong } from '../../../widgets/dates/dateTexts';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { IconMark } from '../../../widgets/icons/IconMark';
import { CardList } from '../../../widgets/sections/CardList';
import { ListRow } from '../../../widgets/sections/ListRow';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { openPanel } from '../../../widgets/sheets/openPanel';
import { useStore } from '../../../widgets/useStore';
import styles from './ManageMarketPlaceOrderListPage.module.css';
import { OrderListItem } from './OrderListItem';
import { OrdersStore } from './OrdersStore';
import type { PlacedOrder } from './PlacedOrder';

/** What the customer has ordered. */
export function ManageMarketPlaceOrderListPage() {
  const store = useStore(() => new OrdersStore(container));
  // Runs after the first render and again only if the store is another one. `void` marks that
  // nobody waits for the list here.
  useEffect(() => {
    trackScreen('ManageMarketPlaceOrderList', 'ManageMarketPlaceOrderListPage');
    void store.orders.load();
  }, [store]);
  return (
    <BasicPage header={<PageHeader title={translate('MARKETPLACE.MY_ORDER')} />}>
      <LoadedList list={store.orders} emptyText={translate('MARKETPLACE.EMPTY_ORDER')} emptyIcon="order">
        {(orders) => (
          <CardList>
            {orders.map((order) => (
              <OrderCard key={order.id} order={order} store={store} />
            ))}
          </CardList>
        )}
      </LoadedList>
    </BasicPage>
  );
}

/** A tap tells what was ordered, and how far it is. */
function OrderCard({ order, store }: { order: PlacedOrder; store: OrdersStore }) {
  const { id, orderNumber, orderDate, totalAmount } = order;
  // The panel gets the id, not the order: it looks the order up in the store, and so shows the
  // newer one after the list is read again. It can't be dismissed from outside; `onLeave` is how
  // its content closes it.
  const open = () =>
    openPanel((layer) => <OrderListItem store={store} id={id} onLeave={() => layer.close()} />, {
      placement: 'full',
      isDismissible: false,
    });
  // An order without a date has no note, and one without a known total shows no sum. A total of 0
  // is known, and is shown.
  return (
    <li>
      <ListRow
        mark={<IconMark icon="order" />}
        title={<strong>{translate('MARKETPLACE.NUMBERED', { params: { NUMBER: orderNumber } })}</strong>}
        note={orderDate && formatDateTimeLong(orderDate, { separator: '/' })}
        end={
          <>
            {totalAmount !== undefined && <strong class={styles.total}>{formatMoney(totalAmount)}</strong>}
            <AppIcon name="chevron-right" size={20} />
          </>
        }
        onTap={open}
      />
    </li>
  );
}
