import type { DataMap } from '../../../core/StoreData';
import { parseNumber } from '../../../core/values/tryParseNumber';
import { mainWalletCode } from './mainWalletCode';

export interface MoneyWallet {
  name: string;
  code: number;
  grade?: string;
  currency: string;
}

export function walletFromJson(entry: DataMap): MoneyWallet {
  return {
    name: String(entry.name ?? ''),
    code: parseNumber(String(entry.code)),
    grade: typeof entry.grade === 'string' ? entry.grade : undefined,
    currency: typeof entry.currency === 'string' ? entry.currency : 'XOF',
  };
}

/** As the back end wants a wallet named in a request. */
export function walletToJson({ name, code, grade, currency }: MoneyWallet): DataMap {
  return { name, code, grade, currency, isMain: code === Number(mainWalletCode()) };
}
