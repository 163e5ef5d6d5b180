import { container } from '../../../core/Container';
import { SettingsStore } from '../../../core/SettingsStore';
import { translate } from '../../../core/translations/translate';
import { textOf } from '../../../core/values/fieldReaders';
import type { Payer } from '../../../payment/Payment';
import { type Offer, validityUnit } from '../offers/Offer';
import type { BundleRange } from './bundleRanges';

interface BundleOrder {
  range: BundleRange;
  offer: Offer;
  /** The number that gets it. */
  msisdn: string;
  /** What it is bought with. */
  ippCode: string;
}

/** A purchase as the back end wants to read it: ranges differ. */
export type BundleRequest = (order: BundleOrder, payer: Payer) => Readonly<Record<string, unknown>>;

const DATA_MERCHANT = 'DATA_CODE_MERCHAND';

export const dataRequest: BundleRequest = (order, payer) => {
  const { paymentKey } = order.range;
  return bundleBody(order, payer, `${paymentKey}_CODE_MERCHAND`, messageFor(order, payer, paymentKey));
};

export const mixRequest: BundleRequest = (order, payer) => ({
  ...dataRequest(order, payer),
  price: order.offer.price,
  additionalData: null,
});

export const roamingRequest: BundleRequest = (order, payer) =>
  passRequest(order, payer, order.range.paymentKey);

export const travelRequest: BundleRequest = (order, payer) =>
  passRequest(order, payer, `${order.range.paymentKey}F`);

function passRequest(order: BundleOrder, payer: Payer, logKey: string) {
  const suffix = textOf(order.offer.node.data.merchand_sufix);
  const merchant = `${order.range.paymentKey}_FORFAIT_CODE_MERCHAND${suffix ? `_${suffix}` : ''}`;
  return bundleBody(order, payer, merchant, messageFor(order, payer, logKey));
}

export const netvoRequest: BundleRequest = (order, payer) =>
  bundleBody(order, payer, DATA_MERCHANT, namedMessage(order, payer));

export const palvoRequest: BundleRequest = (order, payer) => ({
  ...pemaroRequest(order, payer),
  currency: 'XOF',
});

export const pemaroRequest: BundleRequest = (order, payer) => {
  const { offer, msisdn, ippCode } = order;
  const party = (number: string) => ({ msisdn: number, ippCode, channelId: '' });
  return {
    sender: party(payer.msisdn),
    receiver: party(msisdn),
    price: offer.priceText,
    key: DATA_MERCHANT,
    message: { key: 'DATA_MESSAGE_SUCCESS', params: fieldsOf(offer) },
    pin: payer.pin,
    walletType: payer.canal,
    walletCode: payer.wallet,
    currency: 'BWP',
    logKey: order.range.paymentKey,
    nerioMessage: namedMessage(order, payer),
  };
};

export const nettoraRequest: BundleRequest = (order, payer) => ({
  ...pemaroRequest(order, payer),
  pin: payer.pin ?? '',
});

export const internetPassRequest: BundleRequest = ({ range, offer, msisdn, ippCode }, payer) => ({
  senderMsisdn: payer.msisdn,
  receiverMsisdn: msisdn,
  encodedPin: payer.pin,
  amount: offer.priceText,
  pricePlanIndex: ippCode,
  key: `${range.paymentKey}_CODE_MERCHAND`,
  logKey: range.paymentKey,
  nerioMessage: { key: range.paymentKey, params: { amount: offer.node.title, ...fieldsOf(offer) } },
  wallet: payer.wallet,
});

interface Message {
  key: string;
  lang?: string;
  params: object;
}

function bundleBody(
  { offer, msisdn, ippCode }: BundleOrder,
  payer: Payer,
  key: string,
  nerioMessage: Message,
) {
  const channel = { ippCode, channelId: payer.canal, effDate: '', expDate: '', days: '' };
  return {
    sender: { msisdn: payer.msisdn, ...channel },
    receiver: { msisdn, ...channel },
    price: offer.priceText,
    key,
    pin: payer.pin,
    walletType: payer.canal,
    walletCode: payer.wallet,
    currency: 'BWP',
    fee: '0.0',
    logKey: nerioMessage.key,
    nerioMessage,
  };
}

/** The customer's text message is made from this. */
function messageFor({ offer, msisdn }: BundleOrder, payer: Payer, key: string, more: object = {}): Message {
  return { key, params: { sender: payer.msisdn, receiver: msisdn, ...more, ...fieldsOf(offer) } };
}

function namedMessage(order: BundleOrder, payer: Payer): Message {
  const { paymentKey, title } = order.range;
  const { key, params } = messageFor(order, payer, paymentKey, { offername: translate(title) });
  return { key, lang: container.get(SettingsStore).currentLanguage, params };
}

function fieldsOf({ node }: Offer) {
  const unit = validityUnit(node);
  return unit ? { ...node.data, validity_type: unit } : node.data;
}
