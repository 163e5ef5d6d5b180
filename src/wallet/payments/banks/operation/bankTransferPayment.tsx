import { goHome } from '../../../../core/navigation/navigation';
import { translate } from '../../../../core/translations/translate';
import { mainWalletCode } from '../../../../money/balances/mainWalletCode';
import { counted, type Payment } from '../../../../payment/Payment';
import { PaymentRecapSheet } from '../../../../payment/PaymentRecapSheet';
import { formatMoney } from '../../../../widgets/format/formatMoney';
import { accountNote, accountText, isWallet } from '../BankAccount';
import { BANK_PATH } from '../BankRepository';
import { type BankTransfer, bankEndOf, sumsOf } from './BankTransfer';

export function bankTransferPayment(transfer: BankTransfer): Payment {
  const { from, to, amount, fees = 0, addsCharge } = transfer;
  const { id: accountId, bank } = bankEndOf(transfer);
  const { sent, total } = sumsOf(transfer);
  const isToWallet = isWallet(to);
  const event = isToWallet ? 'make_bank_to_wallet_transfer' : 'make_wallet_bank_transfer';
  return {
    name: `${formatMoney(amount)}, ${from.bank.name} › ${to.bank.name}`,
    summary: summaryOf(transfer),
    // Where a bank account pays, the wallet's PIN is asked all the same.
    from: isToWallet
      ? mainWalletCode()
      : { amount: total, allowWallets: 'ZMY', walletCode: mainWalletCode() },
    order: (payer) => ({
      path: `${BANK_PATH}/transactions`,
      body: {
        msisdn: payer.msisdn,
        bankId: bank.id,
        secret: payer.pin,
        accountId,
        amount: String(sent),
        type: isToWallet ? 'B2W' : 'W2B',
        fees: String(fees),
        addCharge: addsCharge,
      },
      refusalKeys: 'FINANCIAL_SERVICES',
      done: {
        message: translate('FINANCIAL_SERVICES.SUCCESS_OPERATION', { params: { BANK: bank.name } }),
      },
      events: counted(event, sent, payer, { bank: bank.name }),
      failedEvent: [`failed_${event}`],
    }),
    leave: goHome,
  };
}

function summaryOf(transfer: BankTransfer) {
  const { from, to, amount, fees, addsCharge } = transfer;
  const direction = isWallet(from) ? 'W2B' : `B2W${addsCharge ? '_WITH_CHARGE' : ''}`;
  return (
    <PaymentRecapSheet
      receiver={{
        name: to.bank.name,
        line: accountNote(to),
        icon: isWallet(to) ? 'univers_zmy' : 'corvane-bank',
      }}
      title="FINANCIAL_SERVICES.BANKING_OPERATION"
      amount={amount}
      fees={fees ?? null}
      feesTakenOff={!isWallet(from) && !addsCharge}
      // Without a known fee nobody can tell it.
      total={fees === undefined ? undefined : sumsOf(transfer).total}
      amountLabel="FINANCIAL_SERVICES.RESUME.AMOUNT"
      feesLabel="FINANCIAL_SERVICES.RESUME.FEES"
      totalLabel={`FINANCIAL_SERVICES.RESUME.${direction}_AMOUNT_TITLE`}
      details={[[translate('TRANSFERT_PAGE.TRANSFER_FROM'), accountText(from)]]}
    />
  );
}
