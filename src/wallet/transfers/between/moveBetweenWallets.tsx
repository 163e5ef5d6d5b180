import { translate } from '../../../core/translations/translate';
import { walletName } from '../../../money/balances/walletName';
import { counted, type Payer, type Payment } from '../../../payment/Payment';
import { PaymentRecapSheet } from '../../../payment/PaymentRecapSheet';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { RecapRow } from '../../../widgets/receipt/RecapRow';
import type { WalletMove } from './InterWalletTransferStore';

const EVENT = 'make_inter_account_money_transfert';

/** Money on its way from one of the customer's own wallets to another. */
export function moveBetweenWallets(move: WalletMove, msisdn: string): Payment {
  const { from, to, amount } = move;
  return {
    name: `${formatMoney(amount)}, ${walletName(from)} › ${walletName(to)}`,
    summary: (
      <PaymentRecapSheet
        receiver={{ name: walletName(to), msisdn }}
        title={translate('TRANSFERT_PAGE.INTER_ACCOUNT_TRANSFER')}
        amount={amount}
        total={amount}
      >
        <dl>
          <RecapRow label={translate('TRANSFERT_PAGE.TRANSFER_FROM')}>{walletName(from)}</RecapRow>
        </dl>
      </PaymentRecapSheet>
    ),
    from: from.code,
    order: (payer) => ({
      path: '/wallet-manager/transaction/zmy/inter-wallet',
      body: requestFor(move, payer),
      refusalKeys: 'TRANSFERT_PAGE',
      done: {
        title: translate('TRANSFERT_PAGE.TRANSFER_SUCCESS'),
        amount,
        target: { label: translate('BENEFICIARY'), value: translate('TRANSFERT_PAGE.MY_SELF') },
        payedWith: 'ZMX',
        receiptFileName: 'recu_transfert_money_inter_account.png',
      },
      balanceOf: to.code,
      events: counted(EVENT, amount, payer, { sender_account: from.code, receiver_account: to.code }),
      failedEvent: [`failed_${EVENT}`],
    }),
  };
}

function requestFor({ from, to, amount }: WalletMove, { msisdn, pin }: Payer) {
  return {
    sender: { msisdn: '', wallet: { code: Number(from.code) } },
    receiver: { msisdn, wallet: { code: Number(to.code) } },
    amount: String(amount),
    pin,
    fee: '0.0',
  };
}
