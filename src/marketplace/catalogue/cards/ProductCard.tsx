import { translate } from '../../../core/translations/translate';
import { useSingleRun } from '../../../widgets/useSingleRun';
import type { PhysicalShop } from '../products/PhysicalShop';
import { discountPercentText } from './discountPercentText';
import { openProductDetail } from './openProductDetail';
import { PriceText } from './PriceText';
import styles from './ProductCard.module.css';
import { ShopPicture } from './ShopPicture';

/** A product among others, wherever the shop shows some. */
export function ProductCard({ product }: { product: PhysicalShop }) {
  const { run } = useSingleRun(() => openProductDetail(product));
  return (
    <button type="button" class={styles.card} onClick={run}>
      <ShopPicture source={product.image} ratio={1.15} />
      <span class={styles.name}>{product.name}</span>
      <span class={styles.category}>{translate(product.superCategory ?? '')}</span>
      <PriceText product={product} />
      <Badges product={product} />
    </button>
  );
}

function Badges({ product: { promo, promoprice, price, newBrand } }: { product: PhysicalShop }) {
  const isOffer = promo && promoprice !== undefined && price !== undefined && promoprice < price;
  return (
    <span class={styles.badges}>
      {isOffer && (
        <span class={styles.discount}>
          {translate('MARKETPLACE.DISCOUNT', { params: { X: discountPercentText(promoprice, price) } })}
        </span>
      )}
      {newBrand && <span class={styles.new}>{translate('MARKETPLACE.NEW_PRODUCT')}</span>}
    </span>
  );
}
