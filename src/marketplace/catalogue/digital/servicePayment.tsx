import { translate } from '../../../core/translations/translate';
import { writeKeyValueList } from '../../../core/values/writeKeyValueList';
import { mainWalletCode } from '../../../money/balances/mainWalletCode';
import { counted, type Payment, TELCO } from '../../../payment/Payment';
import { PaymentRecapSheet } from '../../../payment/PaymentRecapSheet';
import { numberText } from '../../../widgets/contacts/numberText';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { PhysicalShop } from '../products/PhysicalShop';
import { frequencyText } from './frequencyText';
import type { OfferPass, ServiceOffer } from './ServiceOffer';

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
  return {
    name: `${offer.name}, ${formatMoney(price)}`,
    summary: (
      <PaymentRecapSheet
        receiver={{ name: translate('BUY_FORFAIT_AND_DATA.MY_SELF'), msisdn }}
        title={`${offer.name} ${frequencyText(pass.frequency)}`}
        total={price}
      />
    ),
    // The request can't name a sub-wallet.
    from: { amount: price, allowWallets: offer.allowWallets, walletCode: mainWalletCode() },
    order: (payer) => ({
      path: '/market/sva/subscribeSva',
      body: {
        msisdn: payer.msisdn,
        offerId: offer.id,
        idproduct: pass.id,
        clientId,
        codeZmy: payer.pin,
        extra: writeKeyValueList({ ...pass.extra, amount: String(price) }),
      },
      okKey: 'responseStatus',
      patience: PATIENCE_MS,
      isSlow: true,
      place: 'SUBSCRIPTIONS',
      refusalKeys: 'MARKETPLACE.SVA',
      refusalFallback: 'MARKETPLACE.SVA.PASS_RESUME_ERROR_MESSAGE',
      done: {
        title: translate('MARKETPLACE.SVA.PASS_RESUME_SUCCESS_MESSAGE'),
        amount: price,
        target: { label: translate('BENEFICIARY'), value: numberText({ msisdn }) },
        receiptFileName: 'recu_buy_sva_receipt.png',
        // The airtime has no history where a number could be looked up.
        ...(payer.wallet === TELCO ? { txnId: undefined } : { payedWith: 'ZMX' }),
      },
      events: counted(EVENT, price, payer, { ...content, canal: payer.canal }),
      failedEvent: [`failed_${EVENT}`, content],
    }),
  };
}
