import { ApiClient } from '../../../backend/ApiClient';
import { type MoneyOutcome, postMoney } from '../../../backend/postMoney';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { explainRefusal } from '../../../payment/explainRefusal';
import { PaymentRecapSheet } from '../../../payment/lastLook/PaymentRecapSheet';
import type { PaymentEnd } from '../../../payment/PaymentEnd';
import { showRecapSheet } from '../../../payment/receipt/showRecapSheet';
import { trackPayment } from '../../../payment/trackPayment';
import { askPin } from '../../../session/askPin';
import { showUnknownOutcome } from '../../../widgets/dialogs/showUnknownOutcome';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { RecapRow } from '../../../widgets/receipt/RecapRow';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { walletName } from '../../accounts/balances/walletName';
import { isRecord } from '../../accounts/readRows';
import type { WalletMove } from './InterWalletTransferStore';

const EVENT = 'make_inter_account_money_transfert';

/** From the customer's "continue" to the receipt, or to the word that there is none. */
export async function transfertFromSubAccount(move: WalletMove): Promise<PaymentEnd> {
  const { msisdn } = container.get(StoreData).data;
  if (!(await confirmInterWalletTransfer(move, String(msisdn)))) return 'cancelled';
  const pin = await askPin();
  if (!pin) return 'cancelled';

  const result = await whileWaiting(
    () => interWalletTransfer(move, msisdn, pin),
    translate('TRANSACTION_LOADING'),
  );
  if (result.outcome === 'sent') await showReceipt(move, result.answer, pin);
  if (result.outcome === 'refused') await explainRefusal(result.error, EVENT);
  if (result.outcome === 'unknown') await showUnknownOutcome(describe(move));
  return result.outcome;
}

function interWalletTransfer(
  { from, to, amount }: WalletMove,
  msisdn: unknown,
  pin: string,
): Promise<MoneyOutcome> {
  return postMoney(container.get(ApiClient), '/wallet-manager/transaction/zmy/inter-wallet', {
    sender: { msisdn: '', wallet: { code: Number(from.code) } },
    receiver: { msisdn, wallet: { code: Number(to.code) } },
    amount: String(amount),
    pin,
    fee: '0.0',
  });
}

function confirmInterWalletTransfer(move: WalletMove, msisdn: string): Promise<boolean> {
  const title = translate('TRANSFERT_PAGE.INTER_ACCOUNT_TRANSFER');
  return showAppBottomSheet(
    <PaymentRecapSheet
      receiver={{ name: walletName(move.to), msisdn }}
      title={title}
      amount={move.amount}
      total={move.amount}
    >
      <dl>
        <RecapRow label={translate('TRANSFERT_PAGE.TRANSFER_FROM')}>{walletName(move.from)}</RecapRow>
      </dl>
    </PaymentRecapSheet>,
    { label: title, mayGoBack: () => true },
  );
}

/** The money has moved: whatever fails from here on, nothing may say otherwise. */
async function showReceipt({ amount, from, to }: WalletMove, answer: unknown, pin: string): Promise<void> {
  trackPayment(EVENT, amount, { sender_account: from.code, receiver_account: to.code });
  try {
    await showRecapSheet({
      title: translate('TRANSFERT_PAGE.TRANSFER_SUCCESS'),
      amount,
      target: { label: translate('BENEFICIARY'), value: translate('TRANSFERT_PAGE.MY_SELF') },
      txnId: isRecord(answer) && answer.txnid ? String(answer.txnid) : undefined,
      pin,
      showBalance: true,
      payedWith: 'ZMX',
      receiptFileName: 'recu_transfert_money_inter_account.png',
    });
  } catch (error) {
    debugLog('The receipt could not be shown', error);
  }
}

function describe({ amount, from, to }: WalletMove): string {
  return `${formatMoney(amount)}, ${walletName(from)} → ${walletName(to)}`;
}
