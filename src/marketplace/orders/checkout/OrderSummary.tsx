/*
 * Shows an order for a last look before it is paid. The mode of delivery picks the receiver's
 * name, `addMoney` joins goods and fees into the total, and `PaymentRecapSheet` lays these out
 * around two rows for the contact number and the number of articles.
 */
import { translate } from '../../../core/translations/translate';
import { addMoney } from '../../../core/values/addMoney';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { PaymentRecapSheet } from '../../../payment/PaymentRecapSheet';
import { RecapRow } from '../../../widgets/receipt/RecapRow';
import type { CartOrder } from './CartOrder';

/** What the customer is about to order, where it goes, and what all of it costs. */
export function OrderSummary({ delivery, amount, fees, articleCount }: Omit<CartOrder, 'clientId'>) {
  // `place` belongs to LIVRAISON and `point` to the other mode, so the mode has to be tested
  // before either is read.
  const name = delivery.mode === 'LIVRAISON' ? delivery.place.address : delivery.point.name;
  return (
    <PaymentRecapSheet
      title="MARKETPLACE.ORDER"
      receiver={{ name }}
      amount={amount}
      amountLabel="MARKETPLACE.TOTAL_PURCHASE"
      fees={fees}
      feesLabel="MARKETPLACE.COST_DELIVERY"
      total={addMoney(amount, fees)}
    >
      <dl>
        <RecapRow label={translate('MARKETPLACE.CONTACT')}>{spacedNumber(delivery.msisdn)}</RecapRow>
        <RecapRow label={translate('MARKETPLACE.NUMBER_ARTICLE')}>{articleCount}</RecapRow>
      </dl>
    </PaymentRecapSheet>
  );
}
