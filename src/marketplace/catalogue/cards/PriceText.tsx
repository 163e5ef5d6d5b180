import { translate } from '../../../core/translations/translate';
import { type PhysicalShop, shelfPriceOf } from '../products/PhysicalShop';
import { FormerPrice } from './FormerPrice';
import { moneyOrFree } from './moneyOrFree';
import styles from './PriceText.module.css';

interface PriceTextProps {
  product: PhysicalShop;
  isLarge?: boolean;
  /** What the customer has yet to choose may change it. */
  isOpen?: boolean;
}

/** What a product costs, and what it costs without an offer. */
export function PriceText({ product, isLarge = false, isOpen = false }: PriceTextProps) {
  const price = shelfPriceOf(product);
  if (price === undefined) return null;
  const isReduced = product.price !== undefined && price < product.price;
  return (
    <span class={`${styles.price} ${isLarge ? styles.large : ''}`}>
      <strong>{moneyOrFree(price)}</strong>
      {isReduced && <FormerPrice price={product.price!} />}
      {isOpen && <small>{translate('MARKETPLACE.PRICE_DEPENDS')}</small>}
    </span>
  );
}
