import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { type ContentKind, contentOf, type Offer } from './Offer';
import { CardFacts, FactCard, PickCards } from './PickCards';

interface OfferCardsProps {
  label: string;
  offers: readonly Offer[];
  /** What these bundles may hold, in the order of the columns. */
  kinds: readonly ContentKind[];
  picked: Offer | undefined;
  onPick: (offer: Offer) => void;
}

/** Bundles to choose from. */
export function OfferCards({ offers, kinds, picked, ...look }: OfferCardsProps) {
  const columns = kinds.filter((kind) => offers.some((offer) => contentOf(offer, kind).text));
  return (
    <PickCards {...look} items={offers} keyOf={({ node }) => node.id} pickedKey={picked?.node.id}>
      {(offer) => <OfferFacts offer={offer} kinds={columns} />}
    </PickCards>
  );
}

/** The one that is about to be bought. */
export function OfferSummary({ offer, kinds }: { offer: Offer; kinds: readonly ContentKind[] }) {
  return (
    <FactCard>
      <OfferFacts offer={offer} kinds={kinds.filter((kind) => contentOf(offer, kind).text)} />
    </FactCard>
  );
}

function OfferFacts({ offer, kinds }: { offer: Offer; kinds: readonly ContentKind[] }) {
  const { price, validity } = offer;
  return (
    <CardFacts
      facts={kinds.map((kind) => contentOf(offer, kind))}
      validity={validity && translate('VALABLE', { params: { X: validity } })}
      price={formatMoney(price)}
    />
  );
}
