import { container } from '../../../core/Container';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { Cart } from './Cart';

/** Leads to the cart; without anything in it, there is none. */
export function CartButton() {
  const count = container.get(Cart).cartCounter.value;
  if (!count) return null;
  return (
    <HeaderButton
      icon="yondo_shopping-cart"
      label={translate('MARKETPLACE.CART')}
      badge={count}
      onTap={() => openRoute('/marketplace/cart')}
    />
  );
}
