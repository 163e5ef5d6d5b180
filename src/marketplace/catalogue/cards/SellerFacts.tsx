import { translate } from '../../../core/translations/translate';
import { type PhysicalShop, sellerOf } from '../products/PhysicalShop';
import styles from './SellerFacts.module.css';

/** Who sells a product, and who brings it. */
export function SellerFacts({ product }: { product: PhysicalShop }) {
  const facts = [
    { label: 'MARKETPLACE.PANIER.SELL_BY', name: sellerOf(product) },
    { label: 'MARKETPLACE.PANIER.DELIVRED_BY', name: product.partner },
  ].filter(({ name }) => name);
  if (!facts.length) return null;
  return (
    <dl class={styles.facts}>
      {facts.map(({ label, name }) => (
        <div key={label}>
          <dt>{translate(label)}</dt>
          <dd>{name}</dd>
        </div>
      ))}
    </dl>
  );
}
