import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { CardList } from '../../../widgets/sections/CardList';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { NoticeLine } from '../../../widgets/sections/NoticeLine';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { useStore } from '../../../widgets/useStore';
import { ShopPicture } from '../cards/ShopPicture';
import styles from './DigitalContentServicesPage.module.css';
import { openAccess } from './openAccess';
import type { ServiceSubscription } from './ServiceSubscription';
import { SubscriptionsStore } from './SubscriptionsStore';

/** The digital services that the customer has: the ways in, and out. */
export function DigitalContentServicesPage() {
  const store = useStore(() => new SubscriptionsStore(container));
  useEffect(() => {
    trackScreen('digitalContentServices', 'DigitalContentServicesPage');
    void store.load();
  }, [store]);
  return (
    <BasicPage header={<PageHeader title={translate('MARKETPLACE.MY_SERVICES')} />}>
      <LoadedList
        list={store.subscriptions}
        emptyText={translate('MARKETPLACE.SVA.NO_SVA')}
        emptyIcon="play"
        onRetry={() => store.load()}
      >
        {(subscriptions) => (
          <CardList>
            {subscriptions.map((subscription) => (
              <Subscription
                key={subscription.id || `awaited ${subscription.offerId}`}
                subscription={subscription}
                store={store}
              />
            ))}
          </CardList>
        )}
      </LoadedList>
    </BasicPage>
  );
}

interface SubscriptionProps {
  subscription: ServiceSubscription;
  store: SubscriptionsStore;
}

function Subscription({ subscription, store }: SubscriptionProps) {
  const { id, offerId, productName, productImage, category } = subscription;
  return (
    <li class={styles.subscription}>
      <ShopPicture source={productImage} ratio={1} />
      <div class={styles.texts}>
        <h2>{productName}</h2>
        <p>{category}</p>
      </div>
      <div class={styles.ways}>
        <NoticeLine text={id ? undefined : translate('MARKETPLACE.SVA.RESUME_MESSAGE_WAITING')} />
        {id > 0 && (
          <>
            <ActionButton
              label={translate('MARKETPLACE.UNSUBSCRIBE')}
              onTap={() => store.unsubscribe(subscription)}
            />
            <ActionButton
              label={translate('MARKETPLACE.MY_ACCESS')}
              filled
              onTap={() => openAccess({ subscriptionId: id, offerId, name: productName })}
            />
          </>
        )}
      </div>
    </li>
  );
}
