/*
 * Turns a cart order into the payment that settles it. The customer first sees `OrderSummary`, fed
 * with the same order; `order` then builds the request from the payer it is given, along with what
 * to show after a success or a refusal. The mode of delivery decides both what the receipt tells
 * and which address fields are sent.
 */
import { translate } from '../../../core/translations/translate';
import { addMoney } from '../../../core/values/addMoney';
import { spacedNumber } from '../../../core/values/spacedNumber';
import type { Payment } from '../../../payment/Payment';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { ReceiptTarget } from '../../../widgets/receipt/Receipt';
import type { CartOrder, Delivery } from './CartOrder';
import { OrderSummary } from './OrderSummary';

const EVENT = 'make_physical_product_purchase';

/** All that is in the cart; the back end knows what that is. */
export function orderPayment(order: CartOrder): Payment {
  const { delivery, amount, fees, clientId } = order;
  // Worked out once for the name, for `from` and for the finished payment, so that these agree:
  // 200 with fees of 30 makes 230. The event carries the 200 alone.
  const total = addMoney(amount, fees);
  return {
    name: `${translate('MARKETPLACE.ORDER')}, ${formatMoney(total)}`,
    summary: <OrderSummary {...order} />,
    from: { amount: total, service: 'BOTTOM_NAVBAR.SHOP' },
    order: (payer) => ({
      path: '/market/client-card/doCommande',
      body: {
        clientId,
        msisdnClient: payer.msisdn,
        msisdnPaiement: payer.msisdn,
        modeLivraison: delivery.mode,
        ...destinationOf(delivery),
        yyy: payer.pin ?? '',
        walletType: payer.canal,
        walletCode: payer.wallet,
      },
      okKey: 'responseStatus',
      place: 'ORDERS',
      refusalKeys: 'MARKETPLACE',
      refusalFallback: 'MARKETPLACE.RESUME_ERROR_MESSAGE',
      done: {
        title: translate('MARKETPLACE.RESUME_SUCCESS_MESSAGE'),
        amount,
        fees,
        feesLabel: 'MARKETPLACE.COST_DELIVERY',
        total,
        target: targetOf(delivery),
        receiptFileName: 'recu_buy_product_receipt.png',
      },
      events: [[EVENT, { amount, value: amount, currency: 'BWP' }]],
      failedEvent: [`failed_${EVENT}`],
    }),
  };
}

/** Who fetches an order has to know where, long after the payment: no list says so later. */
function targetOf(delivery: Delivery): ReceiptTarget {
  // A delivery is told by its contact number, a pickup by the agency and its address, so each mode
  // brings its own label.
  if (delivery.mode === 'LIVRAISON') {
    return { label: translate('MARKETPLACE.CONTACT'), value: spacedNumber(delivery.msisdn) };
  }
  const { name, adresse } = delivery.point;
  return { label: translate('MARKETPLACE.CHOOSE_AGENCIES'), value: `${name}, ${adresse}` };
}

function destinationOf(delivery: Delivery) {
  const { msisdn: msisdnLivraison } = delivery;
  // The mode has to be tested before `point` or `place` is read. Either way the same five fields
  // come out; an agency sends its id and 0 for both coordinates.
  if (delivery.mode === 'AGENCE') {
    const { id: collectPointId, adresse: adresseLivraison } = delivery.point;
    return { collectPointId, msisdnLivraison, adresseLivraison, longitude: 0, latitude: 0 };
  }
  const { address: adresseLivraison, at } = delivery.place;
  return { collectPointId: null, msisdnLivraison, adresseLivraison, longitude: at.lng, latitude: at.lat };
}
