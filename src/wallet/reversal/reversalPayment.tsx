import { translate } from '../../core/translations/translate';
import { mainWalletCode } from '../../money/balances/mainWalletCode';
import { CLAIMS_PATH } from '../../money/history/ClaimsService';
import type { TransactionItem } from '../../money/history/TransactionItem';
import { amountText, stripReceiverTag } from '../../money/history/transactionTexts';
import type { Payment } from '../../payment/Payment';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { FactSheet } from '../../widgets/receipt/FactSheet';

/** Takes a transfer back that was sent by mistake. */
export function reversalPayment(item: TransactionItem, onSent: () => void): Payment {
  const { transactionId, transactionAmount, service, fromTo, transactionType } = item;
  return {
    name: translate('P2P_REVERSAL.NAME', { params: { AMOUNT: amountText(item), ID: transactionId } }),
    summary: (
      <FactSheet
        title={translate('P2P_REVERSAL.CONFIRM')}
        amount={amountText(item)}
        facts={[
          [translate('RECAP_PAGE.CONTACT'), item.fromToName],
          [translate('LAST_TRANSACTIONS_PAGE.NUMBER'), storedNumberText(stripReceiverTag(fromTo))],
          [translate('RECAP_PAGE.REF'), transactionId],
        ]}
      />
    ),
    from: mainWalletCode(),
    order: ({ msisdn, pin }) => ({
      path: `${CLAIMS_PATH}/cancel-transaction`,
      body: {
        transactionId,
        transactionAmount,
        service,
        fromTo,
        transactionType,
        sender: msisdn,
        secret: pin,
      },
      refusalKeys: 'P2P_REVERSAL.ERROR',
      refusalFallback: 'P2P_REVERSAL.ERROR_REVERSE_TRANSACTION',
      done: { message: translate('P2P_REVERSAL.OPERATION_SUCCESS', { params: { ID: transactionId } }) },
      events: [['make_transaction_cancellation', { transactionId, transactionAmount }]],
      failedEvent: ['failed_make_transaction_cancellation'],
      place: 'REVERSALS',
    }),
    onSent,
  };
}
