import { type Fields, numberOf, textOf } from '../../core/values/fieldReaders';
import { mainWalletCode } from './mainWalletCode';

export interface MoneyWallet {
  name: string;
  code: number;
  grade?: string;
  currency: string;
}

export function readWallet({ name, code, grade, currency }: Fields): MoneyWallet | undefined {
  const number = numberOf(code);
  if (number === undefined) return undefined;
  return {
    name: textOf(name) ?? '',
    code: number,
    grade: textOf(grade),
    currency: textOf(currency) ?? 'XOF',
  };
}

/** As the back end wants a wallet named in a request. */
export function walletToJson({ name, code, grade, currency }: MoneyWallet): Fields {
  return { name, code, grade, currency, isMain: code === Number(mainWalletCode()) };
}
