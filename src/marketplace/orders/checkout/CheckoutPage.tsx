import { useEffect } from 'preact/hooks';
import { trackEvent } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { NavDirection, Navigator } from '../../../core/navigation/Navigator';
import { goBack, leavePage, openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { PLACES } from '../../../payment/ends/places';
import { SegmentedTabs } from '../../../widgets/choices/SegmentedTabs';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { EmptyNotice } from '../../../widgets/sections/EmptyNotice';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStepsBack } from '../../../widgets/stack/useStepsBack';
import { StepBar } from '../../../widgets/steps/StepBar';
import { useStore } from '../../../widgets/useStore';
import { CheckoutAddressSection } from './CheckoutAddressSection';
import { CheckoutNumberSection } from './CheckoutNumberSection';
import styles from './CheckoutPage.module.css';
import { CheckoutStore } from './CheckoutStore';
import { CollectPointSection } from './CollectPointSection';

/** Between the cart and the payment: how the customer gets the order. */
export function CheckoutPage() {
  const { id } = useEntry();
  // The cart is empty by then: a reload over the receipt leads to the order.
  const leadToOrders = () => container.get(Navigator).rewriteAddress(id, PLACES.ORDERS);
  const store = useStore(() => new CheckoutStore(container, leadToOrders));
  useEffect(() => {
    trackEvent('show_physical_product_delirery_steps');
    void store.start();
  }, [store]);
  useStepsBack(store);
  if (store.isCartEmpty) return <NothingToOrder />;
  return (
    <BasicPage
      header={<PageHeader title={translate('MARKETPLACE.RECOVERY')} />}
      bottom={<CheckoutBar store={store} />}
    >
      <div class={styles.checkout}>
        <SegmentedTabs
          label={translate('MARKETPLACE.RECOVERY')}
          segments={[
            { key: 'LIVRAISON', label: translate('MARKETPLACE.DELIVERY') },
            { key: 'AGENCE', label: translate('MARKETPLACE.AGENCY') },
          ]}
          selectedKey={store.mode.value}
          onChange={(mode) => store.changeMode(mode)}
        />
        {store.mode.value === 'AGENCE' ? (
          <CollectPointSection choice={store.collectPoint} />
        ) : (
          <DeliverySteps store={store} />
        )}
      </div>
    </BasicPage>
  );
}

/** What was in the cart has most likely been ordered. */
function NothingToOrder() {
  const openOrders = () => openRoute(PLACES.ORDERS, { direction: NavDirection.REPLACE });
  return (
    <BasicPage
      header={<PageHeader title={translate('MARKETPLACE.RECOVERY')} />}
      bottom={<ActionButtonRow continueLabel={translate('PAYMENT.SEE.ORDERS')} onContinue={openOrders} />}
    >
      <EmptyNotice icon="yondo_shopping-cart" text={translate('MARKETPLACE.EMPTY')} />
    </BasicPage>
  );
}

function DeliverySteps({ store }: { store: CheckoutStore }) {
  const step = store.step.value;
  return (
    <>
      <StepBar
        count={2}
        current={step}
        names={[translate('MARKETPLACE.ADDRESS'), translate('MARKETPLACE.NUMBER')]}
        opensAll={store.mayOpenContact}
        onOpen={(chosen) => {
          store.step.value = chosen ? 1 : 0;
        }}
      />
      {step ? (
        <CheckoutNumberSection choice={store.contact} />
      ) : (
        <CheckoutAddressSection choice={store.place} />
      )}
    </>
  );
}

function CheckoutBar({ store }: { store: CheckoutStore }) {
  const { handle } = useEntry();
  const leave = (others: number) => {
    leavePage(handle);
    for (let page = 0; page < others; page++) goBack();
  };
  if (store.mode.value === 'LIVRAISON' && store.step.value === 0) {
    return (
      <ActionButtonRow
        continueLabel={translate('NEXT')}
        continueDisabled={!store.place.chosen}
        onContinue={() => {
          store.step.value = 1;
        }}
      />
    );
  }
  const isDelivery = store.mode.value === 'LIVRAISON';
  return (
    <ActionButtonRow
      quitLabel={isDelivery ? translate('PREVIOUS') : undefined}
      onQuit={isDelivery ? () => store.goBack() : undefined}
      continueLabel={translate('VALIDATE')}
      continueDisabled={!(isDelivery ? store.contact.chosen : store.collectPoint.chosen)}
      onContinue={() => store.placeOrder(leave)}
    />
  );
}
