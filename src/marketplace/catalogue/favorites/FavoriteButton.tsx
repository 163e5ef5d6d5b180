import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import type { PhysicalShop } from '../products/PhysicalShop';
import { FavoriteProducts } from './FavoriteProducts';

/** The heart of a product's page; disabled until there is a product. */
export function FavoriteButton({ product }: { product: PhysicalShop | undefined }) {
  const favorites = container.get(FavoriteProducts);
  const isOn = product !== undefined && favorites.has(product);
  return (
    <HeaderButton
      icon="heart"
      label={translate('MARKETPLACE.FAVORITE')}
      isOn={isOn}
      color={isOn ? 'var(--color-error)' : undefined}
      onTap={product && (() => favorites.toggle(product))}
    />
  );
}
