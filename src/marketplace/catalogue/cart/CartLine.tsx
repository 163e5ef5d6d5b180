import { useState } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { imageFromSource } from '../../../widgets/images/imageFromSource';
import { TextButton } from '../../../widgets/sheets/TextButton';
import { QuantityStepper } from '../cards/QuantityStepper';
import { SellerFacts } from '../cards/SellerFacts';
import { priceOf, sellerOf } from '../products/PhysicalShop';
import type { Cart } from './Cart';
import styles from './CartLine.module.css';
import type { OrderItem } from './OrderItem';

/** A product in the cart, and how many of it. */
export function CartLine({ line, cart }: { line: OrderItem; cart: Cart }) {
  const { product, quantity } = line;
  const [showsDetails, setShowsDetails] = useState(false);
  const price = priceOf(product);
  return (
    <li class={styles.line}>
      {imageFromSource(product.image, { width: 76, height: 76, fit: 'cover' })}
      <div class={styles.texts}>
        <h2 class={styles.name}>{product.name}</h2>
        {price !== undefined && <strong class={styles.price}>{formatMoney(price)}</strong>}
      </div>
      <HeaderButton icon="delete" label={translate('MARKETPLACE.REMOVE')} onTap={() => cart.remove(line)} />
      <div class={styles.controls}>
        <QuantityStepper
          name={product.name}
          quantity={quantity}
          least={1}
          onLess={() => cart.decrement(line)}
          onMore={() => cart.increment(line)}
        />
        {sellerOf(product) && (
          <TextButton
            label={translate(showsDetails ? 'MARKETPLACE.PANIER.SEE_LESS' : 'MARKETPLACE.PANIER.SEE_MORE')}
            onTap={() => setShowsDetails(!showsDetails)}
          />
        )}
      </div>
      {showsDetails && (
        <div class={styles.details}>
          <SellerFacts product={product} />
        </div>
      )}
    </li>
  );
}
