import type { ComponentChildren } from 'preact';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import { SkeletonParagraph } from '../../../widgets/skeletons/SkeletonParagraph';
import { SlowNetworkNote } from '../../../widgets/wait/SlowNetworkNote';
import { PagedProductSection } from '../cards/PagedProductSection';
import { ShopPicture } from '../cards/ShopPicture';
import { CartButton } from '../cart/CartButton';
import { FavoriteButton } from '../favorites/FavoriteButton';
import type { PhysicalShop } from '../products/PhysicalShop';
import type { OpenedProduct } from './OpenedProduct';
import styles from './ProductFrame.module.css';
import { shareProduct } from './shareProduct';

interface ProductFrameProps {
  opened: OpenedProduct;
  /** What is shown now, where that may be another one than the page has been opened with. */
  product?: PhysicalShop;
  /** How much wider than high the picture is. */
  ratio: number;
  /** Finds the product once more, and all that its page shows with it. */
  onRetry: () => Promise<void>;
  emptyText?: string;
  bottom?: ComponentChildren;
  /** Beneath the picture and the name. */
  children: ComponentChildren;
}

/** The page of anything that the shop sells. */
export function ProductFrame({
  opened,
  product = opened.product,
  ratio,
  onRetry,
  emptyText = translate('MARKETPLACE.NO_PRODUCTS_FOUND'),
  bottom,
  children,
}: ProductFrameProps) {
  const { value, problem, isLoading } = opened.found;
  // While it is on its way, the buttons for it keep their places.
  const isMissing = !product && !isLoading && Boolean(value || problem);
  const actions = (
    <>
      {!isMissing && (
        <>
          <HeaderButton
            icon="share"
            label={translate('MARKETPLACE.SHARE')}
            onTap={product && (() => shareProduct(product))}
          />
          <FavoriteButton product={product} />
        </>
      )}
      <CartButton />
    </>
  );
  const title = isMissing ? 'MARKETPLACE.TITLE' : product?.superCategory;
  return (
    <BasicPage
      header={<PageHeader title={title && translate(title)} actions={actions} />}
      bottom={!isMissing && bottom}
    >
      <LoadedList
        list={opened.found}
        emptyText={emptyText}
        emptyIcon="yondo_market-place"
        onRetry={onRetry}
        skeleton={<Places ratio={ratio} />}
      >
        {([first]) => (
          <div class={styles.product}>
            <div class={styles.picture}>
              <ShopPicture key={product?.image} source={(product ?? first)!.image} ratio={ratio} />
            </div>
            <h2 class={styles.name}>{(product ?? first)!.name}</h2>
            {children}
            {opened.related.value.map((section) => (
              <PagedProductSection key={section.window} {...section} />
            ))}
          </div>
        )}
      </LoadedList>
    </BasicPage>
  );
}

function Places({ ratio }: { ratio: number }) {
  return (
    <div class={styles.product}>
      <SkeletonBox height={366 / ratio} radius="var(--radius-m)" />
      <SkeletonParagraph lines={6} />
      <SlowNetworkNote />
    </div>
  );
}
