import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { useLoadedAgain } from '../../../widgets/stack/useLoadedAgain';
import { Cart } from './Cart';

/** Leads to the cart; without anything in it, there is none. */
export function CartButton() {
  const { lines, cartCounter } = container.get(Cart);
  const count = cartCounter.value;
  // Whoever has followed a link has not come past the shop's home.
  useEffect(() => {
    if (!lines.value) void lines.load();
  }, [lines]);
  useLoadedAgain(lines);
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
