import { useEffect } from 'preact/hooks';
import { trackEvent, trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { CardList } from '../../../widgets/sections/CardList';
import { ListPlaces } from '../../../widgets/sections/ListPlaces';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { ProblemNotice } from '../../../widgets/sections/ProblemNotice';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { TotalRow } from '../cards/TotalRow';
import { Cart } from './Cart';
import { CartLine } from './CartLine';

/** What the customer is about to order. */
export function ShowPhysicalProductCartPage() {
  const cart = container.get(Cart);
  useEffect(() => {
    trackScreen('showPhysicalProductCart', 'ShowPhysicalProductCartPage');
    trackEvent('show_physical_product_cart');
    void cart.lines.load();
  }, [cart]);
  const bottom = cart.lines.value?.length && !cart.isBehind.value ? <OrderBar cart={cart} /> : undefined;
  return (
    <BasicPage header={<PageHeader title={translate('MARKETPLACE.CART')} />} bottom={bottom}>
      {cart.isBehind.value ? (
        <MissingLines cart={cart} />
      ) : (
        <LoadedList
          list={cart.lines}
          emptyText={translate('MARKETPLACE.EMPTY')}
          emptyIcon="yondo_shopping-cart"
        >
          {(lines) => (
            <CardList>
              {lines.map((line) => (
                <CartLine key={line.id} line={line} cart={cart} />
              ))}
            </CardList>
          )}
        </LoadedList>
      )}
    </BasicPage>
  );
}

/** What has just been added isn't in the list that is known: that one would belie it. */
function MissingLines({ cart: { lines } }: { cart: Cart }) {
  if (!lines.problem || lines.isLoading) return <ListPlaces />;
  return (
    <ProblemNotice problem={lines.problem} onRetry={() => lines.load()} onlyOnTap={!lines.awaitsNetwork} />
  );
}

function OrderBar({ cart }: { cart: Cart }) {
  const total = cart.total.value;
  return (
    <>
      {total === undefined ? <p>{translate('MARKETPLACE.NO_TOTAL')}</p> : <TotalRow total={total} />}
      <ActionButtonRow
        continueLabel={translate('MARKETPLACE.PANIER.ORDER_NOW')}
        continueDisabled={total === undefined}
        onContinue={() => openRoute('/marketplace/recovery')}
      />
    </>
  );
}
