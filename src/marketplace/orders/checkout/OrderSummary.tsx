import { translate } from '../../../core/translations/translate';
import { addMoney } from '../../../core/values/addMoney';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { FactSheet } from '../../../widgets/receipt/FactSheet';
import type { CartOrder } from './orderPayment';

/** What the customer is about to order, where it goes, and what all of it costs. */
export function OrderSummary({ delivery, amount, fees, articleCount }: Omit<CartOrder, 'clientId'>) {
  const isBrought = delivery.mode === 'LIVRAISON';
  return (
    <FactSheet
      title={translate('MARKETPLACE.ORDER')}
      amount={formatMoney(addMoney(amount, fees))}
      facts={[
        [translate('MARKETPLACE.ADDRESS'), isBrought ? delivery.place.address : delivery.point.name],
        [translate('MARKETPLACE.CONTACT'), spacedNumber(delivery.msisdn)],
        [translate('MARKETPLACE.NUMBER_ARTICLE'), String(articleCount)],
        [translate('MARKETPLACE.TOTAL_PURCHASE'), formatMoney(amount)],
        [translate('MARKETPLACE.COST_DELIVERY'), isBrought ? formatMoney(fees) : undefined],
      ]}
    />
  );
}
