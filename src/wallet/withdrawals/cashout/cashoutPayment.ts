import { translate } from '../../../core/translations/translate';
import { dealPayment } from '../../../payment/dealPayment';
import type { Payment } from '../../../payment/Payment';
import { type Payee, shownNameOf, toPayee } from '../../../payment/payee/Payee';
import { findFavorite } from '../../../widgets/favorites/findFavorite';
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
  const { code } = payee;
  const to = toPayee(payee, 'CASHOUT.AGENT_CODE');
  const deal = {
    title: 'CASHOUT.RESUME_TITLE',
    to,
    amount,
    fees: fee ?? null,
    doneTitle: 'CASHOUT.SUCCEED',
  };
  return dealPayment(deal, {
    name: translate('TRANSFERT_PAGE.CASHOUT_NAME', {
      params: { AMOUNT: formatMoney(amount), AGENT: to.told },
    }),
    from: { service: 'ZMY.SERVICES.CASHOUT', untilKnown: 'ZMY' },
    alwaysAsksPin: true,
    isAsAgreed: () => isWithdrawalFeeAgreed(amount, fee),
    order: ({ msisdn, wallet, pin }) => ({
      path: '/wallet-manager/transaction/zmy/cashout',
      body: { agentCode: code, agentMsisdn: '', msisdn, amount: String(amount), pin, wallet },
      refusalKeys: 'CASHOUT',
      refusalFrame: 'CASHOUT.FAILED',
      done: {
        receiptFileName: 'recu_merch_pay.png',
        addAsFavorite: !findFavorite({ key: KNOWN_AGENTS, value: code }),
        onAddFavorite: () =>
          keepFavorite({ key: KNOWN_AGENTS, value: code, name: shownNameOf(payee) || code }),
      },
    }),
  });
}
