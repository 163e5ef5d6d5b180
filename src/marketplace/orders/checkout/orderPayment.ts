/*
 * Turns a cart order into the payment that settles it. Texts, place, detail rows and sums go into
 * a `Deal`, which `dealPayment` gets together with a name, a starting point and `order`, a
 * function that builds the request from the payer it is given. The mode of delivery is looked at
 * twice: once to word the place for people, once to fill the address fields of the request.
 */
import { translate } from '../../../core/translations/translate';
import { addMoney } from '../../../core/values/addMoney';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { type Deal, dealPayment, type Party } from '../../../payment/dealPayment';
import type { Payment } from '../../../payment/Payment';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { Detail } from '../../../widgets/receipt/DetailRows';
import { cartTotal, type OrderItem } from '../../catalogue/cart/OrderItem';
import type { CartOrder, Delivery } from './CartOrder';

/**
 * Also the stem of the failure event, `failed_make_physical_product_purchase`.
 */
const EVENT = 'make_physical_product_purchase';

/** All that is in the cart; the back end knows what that is. */
export function orderPayment({ delivery, amount, fees, lines, clientId }: CartOrder): Payment {
  const title = translate('MARKETPLACE.ORDER');
  const deal: Deal = {
    title,
    to: placeOf(delivery),
    details: [[translate('MARKETPLACE.CONTACT'), spacedNumber(delivery.msisdn)], ...lines.map(detailOf)],
    amount,
    fees,
    feesLabel: 'MARKETPLACE.COST_DELIVERY',
    doneTitle: 'MARKETPLACE.RESUME_SUCCESS_MESSAGE',
  };
  // The name holds the full price, the event only that of the goods: an amount of 200 with fees of
  // 30 gives 230 in the name and 200 in the event.
  return dealPayment(deal, {
    name: `${title}, ${formatMoney(addMoney(amount, fees))}`,
    from: { service: 'BOTTOM_NAVBAR.SHOP' },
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
      done: { receiptFileName: 'recu_buy_product_receipt.png' },
      events: [[EVENT, { amount, value: amount, currency: 'BWP' }]],
      failedEvent: [`failed_${EVENT}`],
    }),
  });
}

function detailOf(line: OrderItem): Detail {
  // `cartTotal` takes a list, so the line goes in as a cart of its own and the row shows the price
  // of this line alone.
  return [`${line.quantity} × ${line.product.name}`, formatMoney(cartTotal([line]) ?? 0)];
}

/** Who fetches an order has to know where, long after the payment: no list says so later. */
function placeOf(delivery: Delivery): Party {
  const [label, place] =
    delivery.mode === 'LIVRAISON'
      ? ['MARKETPLACE.ADDRESS', delivery.place.address]
      : ['MARKETPLACE.CHOOSE_AGENCIES', `${delivery.point.name}, ${delivery.point.adresse}`];
  return { told: place, inLastLook: { name: place }, onReceipt: { label: translate(label), value: place } };
}

function destinationOf(delivery: Delivery) {
  const { msisdn: msisdnLivraison } = delivery;
  // Both branches return the same five fields, so the request keeps one shape. An agency is told
  // by its id, with 0 for both coordinates.
  if (delivery.mode === 'AGENCE') {
    const { id: collectPointId, adresse: adresseLivraison } = delivery.point;
    return { collectPointId, msisdnLivraison, adresseLivraison, longitude: 0, latitude: 0 };
  }
  // A place of the customer's has no collect point: the id is null, and the coordinates are those
  // of the place.
  const { address: adresseLivraison, at } = delivery.place;
  return { collectPointId: null, msisdnLivraison, adresseLivraison, longitude: at.lng, latitude: at.lat };
}
