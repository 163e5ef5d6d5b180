/*
 * Leads a delivery agent from an order number to a handover. The number typed into the header is
 * checked through `ItineraryStore`, which also holds the order found, both ends of the way, the
 * map's content and whether the way is being tracked. The page only draws that state and passes
 * taps back. For the handover, a code is sent first, then asked for in a sheet; a delivery that
 * succeeds clears the store for the next order.
 */
import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { formatDistanceKm } from '../../../widgets/map/geoPoint';
import { MapView } from '../../../widgets/map/MapView';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import { TextButton } from '../../../widgets/sheets/TextButton';
import { useStore } from '../../../widgets/useStore';
import { DeliveryDetailsCard } from './DeliveryDetailsCard';
import styles from './DeliveryItineraryPage.module.css';
import type { DeliveryOrder } from './DeliveryOrder';
import { Handover } from './Handover';
import { ItineraryStore } from './ItineraryStore';
import { openOtpSheet } from './openOtpSheet';

/** For delivery agents: finds an order's customer, leads there, and proves that the order has arrived. */
export function DeliveryItineraryPage() {
  const store = useStore(() => new ItineraryStore(container));
  // `void` keeps the promise from being returned, since an effect may return nothing but a
  // clean-up function.
  useEffect(() => void store.locateAgent(), [store]);
  const order = store.order.value;
  const header = (
    <>
      <PageHeader title={translate('MARKETPLACE.DELIVERY_ITINERARY.TITLE')} />
      <div class={styles.field}>
        <AppTextField
          label=""
          hint={translate('MARKETPLACE.DELIVERY_ITINERARY.COMMANDE')}
          icon="order"
          value={store.typedNumber}
          autoComplete="off"
        />
      </div>
    </>
  );
  // The card depends on the order, the button on `isFound`. The button stays disabled until the
  // store makes a number out of what was typed.
  const bottom = (
    <>
      {order && <OrderCard order={order} store={store} />}
      {!store.isFound && (
        <ActionButtonRow
          continueLabel={translate('MARKETPLACE.DELIVERY_ITINERARY.BTN_VERIFY')}
          continueDisabled={!store.number}
          onContinue={() => store.findCommand()}
        />
      )}
    </>
  );
  return (
    <BasicPage header={header} bottom={bottom}>
      <div class={styles.map}>
        <MapView sight={store.sight.value} markers={store.markers.value} line={store.line.value} />
      </div>
    </BasicPage>
  );
}

function OrderCard({ order, store }: { order: DeliveryOrder; store: ItineraryStore }) {
  const [source, destination] = [store.source.value, store.destination.value];
  const isTracking = store.isTracking.value;
  // Needs both ends of the way. Without it the driving time is hidden too; with a distance but no
  // time, the distance stands alone, without the dot.
  const far = source && destination && formatDistanceKm(source, destination);
  const showDetails = () =>
    showAppBottomSheet(<DeliveryDetailsCard order={order} />, {
      buttons: 'back',
      cancelLabel: translate('CLOSE'),
    });
  const deliver = async () => {
    // Made anew at each tap, and shared by sending the code and by the sheet that asks for it, so
    // both deal with the same order.
    const handover = new Handover(container, order);
    const sent = await handover.sendOtp();
    // Without a result from `sendOtp` no sheet opens and the order stays on the page. A `doubt` is
    // passed on to the sheet. The store is cleared only after the delivery, since that takes the
    // order away.
    if (sent) openOtpSheet({ handover, doubt: sent.doubt, onDelivered: () => store.clear() });
  };
  // An order without a client's name goes by the client's number. The way can be started only with
  // a known destination, and while it is tracked the button to deliver is gone: the agent stops
  // the way first. Without a destination, an order that isn't tracked can still be delivered.
  return (
    <section class={styles.order}>
      <div class={styles.facts}>
        <p>
          <strong>{order.client || order.numClient}</strong>
          {order.address}
        </p>
        {far && <strong>{[far, store.drivingTime.value].filter(Boolean).join(' · ')}</strong>}
      </div>
      <TextButton
        icon="information"
        label={translate('MARKETPLACE.DELIVERY_ITINERARY.DISPLAY_COMMAND_INFO')}
        onTap={showDetails}
      />
      <div class={styles.ways}>
        {destination && (
          <ActionButton
            label={translate(
              isTracking ? 'MARKETPLACE.DELIVERY_ITINERARY.STOP' : 'MARKETPLACE.DELIVERY_ITINERARY.START',
            )}
            onTap={() => (isTracking ? store.stopWay() : store.startWay())}
          />
        )}
        {!isTracking && (
          <ActionButton filled label={translate('MARKETPLACE.DELIVERY_ITINERARY.DELIVER')} onTap={deliver} />
        )}
      </div>
    </section>
  );
}
