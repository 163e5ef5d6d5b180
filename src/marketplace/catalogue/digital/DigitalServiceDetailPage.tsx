import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { CardList } from '../../../widgets/sections/CardList';
import { ListPlaces } from '../../../widgets/sections/ListPlaces';
import { LoadedContent } from '../../../widgets/sections/LoadedContent';
import { NoticeLine } from '../../../widgets/sections/NoticeLine';
import { SectionTitle } from '../../../widgets/sections/SectionTitle';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { useStore } from '../../../widgets/useStore';
import { LongText } from '../detail/LongText';
import { ProductFrame } from '../detail/ProductFrame';
import { DigitalServiceStore, isFree, isOpenTo, type OwnService, whyClosed } from './DigitalServiceStore';
import { ServiceOfferCard } from './ServiceOfferCard';

/** A service to subscribe to, or to go on with. */
export function DigitalServiceDetailPage(props: PageProps) {
  const store = useStore(() => new DigitalServiceStore(container, props));
  useEffect(() => void store.start(), [store]);
  return (
    <ProductFrame opened={store.opened} ratio={1.6} onRetry={() => store.start()}>
      <LoadedContent loaded={store.service} skeleton={<ListPlaces count={3} />}>
        {(service) => <Offer store={store} service={service} />}
      </LoadedContent>
    </ProductFrame>
  );
}

function Offer({ store, service }: { store: DigitalServiceStore; service: OwnService }) {
  const { offer, status } = service;
  const closedKey = whyClosed(service);
  // Most offers are called like the product, whose name stands above.
  const hasOwnName = offer.name !== '' && offer.name !== store.opened.product?.name;
  return (
    <>
      <section>
        {hasOwnName && <SectionTitle title={offer.name} />}
        <LongText html={offer.description} length={100} />
      </section>
      {isOpenTo(service) && (
        <ActionButton
          label={translate('MARKETPLACE.ACCESS')}
          filled
          isLarge
          onTap={() => store.openAccess(service)}
        />
      )}
      {status === 'PENDING' && <NoticeLine text={translate('MARKETPLACE.SVA.RESUME_MESSAGE_WAITING')} />}
      {closedKey && <NoticeLine text={translate(closedKey)} />}
      {status !== 'ENABLED' && !isFree(offer) && (
        <CardList>
          {offer.passes.map((pass) => (
            <ServiceOfferCard key={pass.id} pass={pass} onTap={() => store.subscribe(pass)} />
          ))}
        </CardList>
      )}
    </>
  );
}
