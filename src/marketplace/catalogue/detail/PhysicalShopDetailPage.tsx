import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { SectionTitle } from '../../../widgets/sections/SectionTitle';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { SkeletonParagraph } from '../../../widgets/skeletons/SkeletonParagraph';
import { useStore } from '../../../widgets/useStore';
import { PriceText } from '../cards/PriceText';
import { SellerFacts } from '../cards/SellerFacts';
import type { PhysicalShop } from '../products/PhysicalShop';
import { LongText } from './LongText';
import { ProductFeaturesPanel } from './ProductFeaturesPanel';
import { ProductFrame } from './ProductFrame';
import { ProductStore } from './ProductStore';

/** A thing: what it looks like, what it costs, and the way into the cart. */
export function PhysicalShopDetailPage(props: PageProps) {
  const store = useStore(() => new ProductStore(container, props));
  useEffect(() => void store.start(), [store]);
  const product = store.product.value;
  const bottom = (
    <ActionButtonRow
      continueLabel={translate('MARKETPLACE.ADD_CART')}
      continueDisabled={!store.canAdd.value}
      onContinue={() => store.addToCart()}
    />
  );
  return (
    <ProductFrame
      opened={store.opened}
      product={product}
      ratio={1.25}
      onRetry={() => store.start()}
      bottom={bottom}
    >
      {product && <PriceText product={product} isLarge isOpen={store.isPriceOpen.value} />}
      {product && <Details store={store} product={product} />}
    </ProductFrame>
  );
}

/** Sizes and colours that come late don't push the text from under the reader's eyes. */
function Details({ store, product }: { store: ProductStore; product: PhysicalShop }) {
  const isTextFirst = store.isTextFirst.value;
  if (!store.features.value && !isTextFirst) return <SkeletonParagraph lines={6} />;
  const choices = <ProductFeaturesPanel store={store} />;
  return (
    <>
      {!isTextFirst && choices}
      <section>
        <SectionTitle title={translate('MARKETPLACE.DESCRIPTION')} />
        <LongText key={product.id} html={product.description} length={400} />
      </section>
      <SellerFacts product={product} />
      {isTextFirst && choices}
    </>
  );
}
