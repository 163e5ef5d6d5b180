import { goHome } from '../../../../core/navigation/navigation';
import { translate } from '../../../../core/translations/translate';
import { spacedNumber } from '../../../../core/values/spacedNumber';
import { mainWalletCode } from '../../../../money/balances/mainWalletCode';
import { costOf } from '../../../../payment/amount/costOf';
import type { Payment } from '../../../../payment/Payment';
import { PaymentRecapSheet } from '../../../../payment/PaymentRecapSheet';
import { formatMoney } from '../../../../widgets/format/formatMoney';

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
  const cost = costOf(amount, fees);
  const number = spacedNumber(accountNumber);
  return {
    name: `${formatMoney(amount)} › ${accountName || number}`,
    summary: (
      <PaymentRecapSheet
        receiver={{ name: accountName, msisdn: accountNumber }}
        title="SERVICES_NAME.STANDARD_BANK"
        amountLabel="FINANCIAL_SERVICES.RESUME.AMOUNT"
        feesLabel="FINANCIAL_SERVICES.RESUME.FEES"
        totalLabel="FINANCIAL_SERVICES.RESUME.W2B_AMOUNT_TITLE"
        {...cost}
      />
    ),
    from: { amount: cost.total ?? amount, addTelco: false, walletCode: mainWalletCode() },
    order: ({ msisdn, pin }) => ({
      path: '/cbw/bank/transactions',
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
      done: {
        ...cost,
        title: translate('FINANCIAL_SERVICES.SUCCESS_OPERATION', { params: { BANK: number } }),
        target: {
          label: translate('BENEFICIARY'),
          value: [accountName, number].filter(Boolean).join(', '),
          valueForOthers: number,
        },
        payedWith: 'ZMX',
        receiptFileName: 'receipt_bank_money.png',
      },
    }),
    leave: goHome,
  };
}
