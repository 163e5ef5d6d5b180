import { translate } from '../../../core/translations/translate';
import { writeKeyValueList } from '../../../core/values/writeKeyValueList';
import { mainWalletCode } from '../../../money/balances/mainWalletCode';
import { type Deal, dealPayment } from '../../../payment/dealPayment';
import { counted, type Payment } from '../../../payment/Payment';
import { toMyself } from '../../../payment/receiver/Receiver';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { PhysicalShop } from '../products/PhysicalShop';
import { frequencyText } from './frequencyText';
import { isPaidOnce, type OfferPass, type ServiceOffer } from './ServiceOffer';

interface ServiceOrder {
  product: PhysicalShop;
  offer: ServiceOffer;
  pass: OfferPass;
  msisdn: string;
  /** As the shop knows the customer. */
  clientId: number | null;
}

const EVENT = 'make_market_content_subscription';
/** Some partners take longer; the customer needn't wait for them. */
const PATIENCE_MS = 5000;

/** A digital service for the customer's own number. */
export function servicePayment({ product, offer, pass, msisdn, clientId }: ServiceOrder): Payment {
  const { price } = pass;
  const content = { content_name: product.name, category: product.category };
  const isOnce = isPaidOnce(pass);
  // Of a subscription the sum alone doesn't say how often it is paid.
  const service = isOnce
    ? offer.name
    : `${offer.name}, ${formatMoney(price)} ${frequencyText(pass.frequency)}`;
  const deal: Deal = {
    title: isOnce ? 'MARKETPLACE.BUY' : 'MARKETPLACE.SUBSCRIBE',
    to: toMyself(msisdn),
    details: [[translate('MARKETPLACE.SVA.SERVICE'), service]],
    amount: price,
    doneTitle: isOnce ? 'MARKETPLACE.SVA.BOUGHT' : 'MARKETPLACE.SVA.PASS_RESUME_SUCCESS_MESSAGE',
  };
  return dealPayment(deal, {
    name: `${offer.name}, ${formatMoney(price)}`,
    // The request can't name a sub-wallet.
    from: { allowWallets: offer.allowWallets, walletCode: mainWalletCode() },
    order: (payer) => ({
      path: '/market/sva/subscribeSva',
      body: {
        msisdn: payer.msisdn,
        offerId: offer.id,
        idproduct: pass.id,
        clientId,
        codeZmy: payer.pin,
        extra: writeKeyValueList(pass.extra),
      },
      okKey: 'responseStatus',
      patience: PATIENCE_MS,
      isSlow: true,
      place: 'SUBSCRIPTIONS',
      refusalKeys: 'MARKETPLACE.SVA',
      refusalFallback: 'MARKETPLACE.SVA.PASS_RESUME_ERROR_MESSAGE',
      done: { receiptFileName: 'recu_buy_sva_receipt.png' },
      events: counted(EVENT, price, payer, { ...content, canal: payer.canal }),
      failedEvent: [`failed_${EVENT}`, content],
    }),
  });
}
