import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { costOf } from '../../../payment/amount/costOf';
import type { Payment } from '../../../payment/Payment';
import { PaymentRecapSheet } from '../../../payment/PaymentRecapSheet';
import { describePayee, type Payee, receiverOf, shownNameOf } from '../../../payment/payee/Payee';
import { keepFavorite } from '../../../widgets/favorites/keepFavorite';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { isWithdrawalFeeAgreed } from '../withdrawalFee';

interface CashoutOrder {
  payee: Payee;
  amount: number;
  /** By the price list. Nothing when it can't be known. */
  fee: number | undefined;
}

/** The favourites that hold the agents whom the customer goes to. */
export const KNOWN_AGENTS = 'FAVS.SERVICE.CASHOUT';

export function cashoutPayment({ payee, amount, fee }: CashoutOrder): Payment {
  const { code, name = '' } = payee;
  const cost = costOf(amount, fee);
  return {
    name: translate('TRANSFERT_PAGE.CASHOUT_NAME', {
      params: { AMOUNT: formatMoney(amount), AGENT: describePayee(payee) },
    }),
    summary: <PaymentRecapSheet receiver={receiverOf(payee)} title="CASHOUT.RESUME_TITLE" {...cost} />,
    from: { amount: cost.total ?? amount, service: 'ZMY.SERVICES.CASHOUT' },
    alwaysAsksPin: true,
    isAsAgreed: () => isWithdrawalFeeAgreed(amount, fee),
    order: ({ msisdn, wallet, pin }) => ({
      path: '/wallet-manager/transaction/zmy/cashout',
      body: { agentCode: code, agentMsisdn: '', msisdn, amount: String(amount), pin, wallet },
      refusalKeys: 'CASHOUT',
      refusalFrame: 'CASHOUT.FAILED',
      done: {
        ...cost,
        title: translate('CASHOUT.SUCCEED'),
        target: { label: name || translate('CASHOUT.AGENT_CODE'), value: spacedNumber(code) },
        payedWith: 'ZMX',
        receiptFileName: 'recu_merch_pay.png',
        addAsFavorite: true,
        onAddFavorite: () =>
          keepFavorite({ key: KNOWN_AGENTS, value: code, name: shownNameOf(payee) || code }),
      },
    }),
  };
}
