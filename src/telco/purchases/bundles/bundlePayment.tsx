import { translate } from '../../../core/translations/translate';
import { textOf } from '../../../core/values/fieldReaders';
import { type Deal, type DealOrder, dealPayment } from '../../../payment/dealPayment';
import { counted, type Order, type Payer, type Payment, TELCO } from '../../../payment/Payment';
import { type Receiver, toReceiver } from '../../../payment/receiver/Receiver';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { Detail } from '../../../widgets/receipt/DetailRows';
import { noteDelivery } from '../noteDelivery';
import { describeOffer, type Offer } from '../offers/Offer';
import { OfferSummary } from '../offers/OfferCards';
import styles from './bundlePayment.module.css';
import type { BundleRange } from './bundleRanges';

/** A bundle for the customer's own line or for somebody else's. Some are good in one country only. */
export function bundlePayment(
  range: BundleRange,
  receiver: Receiver,
  offer: Offer,
  country?: string,
): Payment {
  const { price, node } = offer;
  const note = textOf(node.data.text);
  const to = toReceiver(receiver, range.isForBoxes ? 'internet-maison' : undefined);
  const place: Detail = [translate('BUY_FORFAIT_AND_DATA.INTF_CHOOSE_SUBZONE'), country];
  const deal: Deal = {
    title: range.resumeTitle ?? range.title,
    to,
    amount: price,
    details: [place, [translate('BUY_FORFAIT_AND_DATA.BUNDLE'), describeOffer(offer, range.contents)]],
    doneTitle: doneTitleOf(range),
  };
  return dealPayment(deal, {
    name: `${translate(range.title)}, ${formatMoney(price)} › ${to.told}`,
    lastLook: {
      // The card, as it was picked, takes the place of its words.
      details: [place],
      children: (
        <>
          {note && <p class={styles.note}>{note}</p>}
          <OfferSummary offer={offer} kinds={range.contents} />
        </>
      ),
    },
    from: { service: range.service, allowWallets: range.wallet ?? textOf(node.data.wallet) },
    order: (payer) => orderFor(range, receiver, offer, payer),
    onSent: () => noteDelivery(range.favKey, receiver, (line) => line.coverHoldings()),
  });
}

function orderFor(range: BundleRange, receiver: Receiver, offer: Offer, payer: Payer): DealOrder {
  const { msisdn } = receiver;
  const buying = { fromAirtime: payer.wallet === TELCO, forMyself: msisdn === payer.msisdn };
  const ippCode = range.purchaseCode(offer.ipp, buying);
  const countedCode = range.countedCode?.(offer.ipp, buying) ?? ippCode;
  return {
    path: '/purchase-manager/purchase/bundle',
    body: range.request({ range, offer, msisdn, ippCode }, payer),
    refusalKeys: range.refusalKeys,
    refusalFallback: range.refusalFallback,
    done: range.receiptFileName
      ? { receiptFileName: range.receiptFileName }
      : { message: doneTitleOf(range), hint: translate('YOU_WILL_RECEIVE_SMS') },
    events: eventsFor(range, offer, countedCode, payer),
    failedEvent: range.failureEvent ? [range.failureEvent] : undefined,
  };
}

function eventsFor(range: BundleRange, offer: Offer, ippCode: string, payer: Payer): Order['events'] {
  const { successEvent, failureEvent, countsPriceText } = range;
  const details = { ippCode, canal: payer.canal };
  if (!successEvent) return [];
  if (countsPriceText) return [[successEvent, { amount: offer.priceText, ...details }]];
  const events = counted(successEvent, offer.price, payer, details);
  return failureEvent ? events : events.slice(0, 1);
}

function doneTitleOf({ title, successTitle }: BundleRange): string {
  const params = { x: translate(title) };
  return translate(successTitle ?? 'BUY_FORFAIT_AND_DATA.PASS_RESUME_SUCCESS_MESSAGE', { params });
}
