import { translate } from '../../../core/translations/translate';
import { numberOf } from '../../../core/values/fieldReaders';
import type { WalletBalance } from '../../../money/balances/WalletBalance';
import { walletName } from '../../../money/balances/walletName';
import { type Deal, dealPayment } from '../../../payment/dealPayment';
import { counted, type Payer, type Payment } from '../../../payment/Payment';
import { numberText } from '../../../widgets/contacts/numberText';
import { formatMoney } from '../../../widgets/format/formatMoney';
import type { WalletMove } from './InterWalletTransferStore';

const EVENT = 'make_inter_account_money_transfert';

/** Money on its way from one of the customer's own wallets to another. */
export function moveBetweenWallets(move: WalletMove, msisdn: string): Payment {
  const { from, to, amount } = move;
  const deal: Deal = {
    title: 'TRANSFERT_PAGE.INTER_ACCOUNT_TRANSFER',
    to: {
      told: walletName(to),
      inLastLook: { name: walletName(to), line: numberText({ msisdn }), icon: 'wallet' },
      onReceipt: { label: translate('BENEFICIARY'), value: walletName(to) },
    },
    details: [[translate('TRANSFERT_PAGE.TRANSFER_FROM'), walletName(from)]],
    amount,
    doneTitle: 'TRANSFERT_PAGE.TRANSFER_SUCCESS',
  };
  return dealPayment(deal, {
    name: `${formatMoney(amount)}, ${walletName(from)} › ${walletName(to)}`,
    from: from.code,
    order: (payer) => ({
      path: '/wallet-manager/transaction/zmy/inter-wallet',
      body: requestFor(move, payer),
      refusalKeys: 'TRANSFERT_PAGE',
      done: { receiptFileName: 'recu_transfert_money_inter_account.png' },
      balanceOf: to.code,
      events: counted(EVENT, amount, payer, {
        sender_account: walletOf(from).code,
        receiver_account: walletOf(to).code,
      }),
      failedEvent: [`failed_${EVENT}`],
    }),
  });
}

function requestFor({ from, to, amount }: WalletMove, { msisdn, pin }: Payer) {
  return {
    sender: { msisdn: '', wallet: walletOf(from) },
    receiver: { msisdn, wallet: walletOf(to) },
    amount: String(amount),
    pin,
    fee: '0.0',
  };
}

/** The operator may also name wallets by letters. */
function walletOf({ code }: WalletBalance) {
  return { code: numberOf(code) ?? code };
}
