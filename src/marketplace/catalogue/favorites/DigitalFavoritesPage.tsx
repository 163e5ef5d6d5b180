import { useEffect } from 'preact/hooks';
import { trackEvent } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { ProductListPage } from '../lists/ProductListPage';
import { FavoriteProducts } from './FavoriteProducts';

/** What the customer has kept for later. */
export function DigitalFavoritesPage() {
  const { list } = container.get(FavoriteProducts);
  useEffect(() => void loadFavorites(), []);
  return (
    <ProductListPage
      title={translate('MARKETPLACE.MY_FAVORITE')}
      products={list}
      emptyText={translate('MARKETPLACE.SVA.NO_FAVORITE')}
    />
  );
}

async function loadFavorites(): Promise<void> {
  const { list } = container.get(FavoriteProducts);
  await list.load();
  const { value = [], problem } = list;
  const services = value.filter(({ typeProduct }) => typeProduct === 'SVA').length;
  if (problem) trackEvent('failed_manage_digital_content_favorites', { message: problem });
  else if (services) trackEvent('manage_digital_content_favorites', { number_of_favorites: services });
}
