import { goHome } from '../../../../core/navigation/navigation';
import { translate } from '../../../../core/translations/translate';
import { accountNumberText } from '../../../../core/values/accountNumberText';
import { mainWalletCode } from '../../../../money/balances/mainWalletCode';
import { type Deal, dealPayment } from '../../../../payment/dealPayment';
import type { Payment } from '../../../../payment/Payment';

interface PartnerTransfer {
  accountNumber: string;
  /** What the customer calls the account; "" for one that was typed. */
  accountName: string;
  amount: number;
  /** Nothing when nobody can tell. */
  fees?: number;
  sourceOfFunds: string;
  purposeOfFunds: string;
}

/** Money from the wallet to an account at the operator's own partner bank. */
export function partnerTransferPayment(transfer: PartnerTransfer): Payment {
  const { accountNumber, accountName, amount, fees } = transfer;
  const number = accountNumberText(accountNumber);
  const deal: Deal = {
    title: 'SERVICES_NAME.STANDARD_BANK',
    to: {
      told: accountName || number,
      inLastLook: { name: accountName, line: number, icon: 'corvane-bank' },
      onReceipt: {
        label: translate('BENEFICIARY'),
        value: [accountName, number].filter(Boolean).join(', '),
        valueForOthers: number,
      },
    },
    amount,
    fees: fees ?? null,
    doneTitle: translate('FINANCIAL_SERVICES.SUCCESS_OPERATION', { params: { BANK: number } }),
  };
  return dealPayment(deal, {
    lastLook: {
      amountLabel: 'FINANCIAL_SERVICES.RESUME.AMOUNT',
      feesLabel: 'FINANCIAL_SERVICES.RESUME.FEES',
      totalLabel: 'FINANCIAL_SERVICES.RESUME.W2B_AMOUNT_TITLE',
    },
    from: { allowWallets: 'ZMY', walletCode: mainWalletCode() },
    order: ({ msisdn, pin }) => ({
      path: '/cbw/bank/transactions',
      mayBeEmpty: true,
      body: {
        msisdn,
        type: 'W2B',
        secret: pin,
        amount: String(amount),
        fees: String(fees ?? 0),
        accountNumber,
        // The back end spells them so.
        sourceOfFounds: transfer.sourceOfFunds,
        purposeOfFounds: transfer.purposeOfFunds,
      },
      refusalKeys: 'FINANCIAL_SERVICES',
      done: { receiptFileName: 'receipt_bank_money.png' },
    }),
    leave: goHome,
  });
}
