import { goHome } from '../../../../core/navigation/navigation';
import { translate } from '../../../../core/translations/translate';
import { mainWalletCode } from '../../../../money/balances/mainWalletCode';
import { type Deal, dealPayment } from '../../../../payment/dealPayment';
import { counted, type Payment } from '../../../../payment/Payment';
import { formatMoney } from '../../../../widgets/format/formatMoney';
import { accountNote, accountText, isWallet } from '../BankAccount';
import { BANK_PATH } from '../BankRepository';
import { type BankTransfer, bankEndOf, sumsOf } from './BankTransfer';

/** Money from a bank account to the customer's wallet, or back. */
export function bankTransferPayment(transfer: BankTransfer): Payment {
  const { from, to, amount, fees, addsCharge } = transfer;
  const { id: accountId, bank } = bankEndOf(transfer);
  const { sent, total } = sumsOf(transfer);
  const isToWallet = isWallet(to);
  const event = isToWallet ? 'make_bank_to_wallet_transfer' : 'make_wallet_bank_transfer';
  const direction = isToWallet ? `B2W${addsCharge ? '_WITH_CHARGE' : ''}` : 'W2B';
  const { name } = to.bank;
  const deal: Deal = {
    title: 'FINANCIAL_SERVICES.BANKING_OPERATION',
    to: {
      told: name,
      inLastLook: { name, line: accountNote(to), icon: isToWallet ? 'univers_zmy' : 'corvane-bank' },
      onReceipt: { label: translate('BENEFICIARY'), value: name },
    },
    details: [[translate('TRANSFERT_PAGE.TRANSFER_FROM'), accountText(from)]],
    amount,
    fees: fees ?? null,
    doneTitle: translate('FINANCIAL_SERVICES.SUCCESS_OPERATION', { params: { BANK: bank.name } }),
    event,
  };
  return dealPayment(deal, {
    name: `${formatMoney(amount)}, ${from.bank.name} › ${name}`,
    lastLook: {
      feesTakenOff: isToWallet && !addsCharge,
      // Without a known fee nobody can tell it.
      total: fees === undefined ? undefined : total,
      amountLabel: 'FINANCIAL_SERVICES.RESUME.AMOUNT',
      feesLabel: 'FINANCIAL_SERVICES.RESUME.FEES',
      totalLabel: `FINANCIAL_SERVICES.RESUME.${direction}_AMOUNT_TITLE`,
    },
    // Where a bank account pays, the wallet's PIN is asked all the same.
    from: isToWallet ? mainWalletCode() : { allowWallets: 'ZMY', walletCode: mainWalletCode() },
    order: (payer) => ({
      path: `${BANK_PATH}/transactions`,
      body: {
        msisdn: payer.msisdn,
        bankId: bank.id,
        secret: payer.pin,
        accountId,
        amount: String(sent),
        type: isToWallet ? 'B2W' : 'W2B',
        fees: String(fees ?? 0),
        addCharge: addsCharge,
      },
      refusalKeys: 'FINANCIAL_SERVICES',
      done: { message: deal.doneTitle },
      events: counted(event, sent, payer, { bank: bank.name }),
    }),
    leave: goHome,
  });
}
