import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { type Content, type ContentKind, contentOf, type Offer } from './Offer';
import styles from './OfferCards.module.css';

interface OfferCardsProps {
  /** What is chosen here, for those who can't see it. */
  label: string;
  offers: readonly Offer[];
  kinds: readonly ContentKind[];
  picked: Offer | undefined;
  onPick: (offer: Offer) => void;
}

/** Offers to choose from. What they hold stands in columns, so that they can be compared. */
export function OfferCards({ label, offers, kinds, picked, onPick }: OfferCardsProps) {
  const columns = kinds.filter((kind) => offers.some((offer) => contentOf(offer, kind).text));
  return (
    <fieldset class={styles.cards} aria-label={label}>
      {offers.map((offer) => (
        <label key={offer.node.id} class={styles.card}>
          <input
            type="radio"
            name={label}
            checked={offer.node === picked?.node}
            onChange={() => onPick(offer)}
          />
          <OfferFacts offer={offer} kinds={columns} />
        </label>
      ))}
    </fieldset>
  );
}

/** A single offer, such as the one that is about to be bought. */
export function OfferSummary({ offer, kinds }: { offer: Offer; kinds: readonly ContentKind[] }) {
  return (
    <div class={styles.card}>
      <OfferFacts offer={offer} kinds={kinds.filter((kind) => contentOf(offer, kind).text)} />
    </div>
  );
}

function OfferFacts({ offer, kinds }: { offer: Offer; kinds: readonly ContentKind[] }) {
  return (
    <>
      <span class={styles.contents}>
        {kinds.map((kind) => (
          <ContentCell key={kind} {...contentOf(offer, kind)} />
        ))}
      </span>
      <span class={styles.validity}>
        {offer.validity && translate('VALABLE', { params: { X: offer.validity } })}
      </span>
      <strong class={styles.price}>{formatMoney(offer.price)}</strong>
    </>
  );
}

function ContentCell({ icon, text, note }: Content) {
  return (
    <span class={styles.content}>
      <AppIcon name={icon} size={16} />
      <span>
        <b>{text ?? '–'}</b>
        {text && note && <small>{translate(note)}</small>}
      </span>
    </span>
  );
}
