import { translate } from '../../../core/translations/translate';
import { type Fields, fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { mainWalletCode } from '../../../money/balances/mainWalletCode';

export interface Bank {
  id: string;
  name: string;
  /** Off while the bank takes no orders. */
  isAvailable: boolean;
}

export interface BankAccount {
  /** As its bank counts its accounts: another may have the same. */
  id: string;
  /** Its own among all of the customer's. */
  key: string;
  /** Tells it from others at the same bank. */
  name: string;
  bank: Bank;
}

export function readBank({ bankId, name, status }: Fields): Bank | undefined {
  const id = textOf(bankId);
  if (!id) return undefined;
  return { id, name: textOf(name) ?? id, isAvailable: (status ?? 'AVAILABLE') === 'AVAILABLE' };
}

export function readBankAccount({ accountId, name, bank: itsBank }: Fields): BankAccount | undefined {
  const id = textOf(accountId);
  const bank = readBank(fieldsOf(itsBank));
  return id && bank ? { id, key: `${bank.id}/${id}`, name: textOf(name) ?? id, bank } : undefined;
}

/** That it is an account goes without saying. */
export function accountNote({ name }: BankAccount): string {
  return name.replace('Compte', '').trim();
}

/** "Kalahari Bank, 4011 2780": the customer may have two at one bank. */
export function accountText(account: BankAccount): string {
  return [account.bank.name, accountNote(account)].filter(Boolean).join(', ');
}

const WALLET_BANK = 'CORVANE_MONEY';

/** The customer's wallet, as one account among those at banks. */
export function walletAccount(msisdn: string): BankAccount {
  return {
    id: mainWalletCode(),
    key: WALLET_BANK,
    name: spacedNumber(msisdn),
    bank: { id: WALLET_BANK, name: translate('FINANCIAL_SERVICES.ZMY_ACCOUNT'), isAvailable: true },
  };
}

export function isWallet({ bank }: { bank: Bank }): boolean {
  return bank.id === WALLET_BANK;
}
