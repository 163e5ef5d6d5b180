import { type Fields, isTrue, numberOf, textOf } from '../../core/values/fieldReaders';

/** One balance: what a wallet or an account holds. */
export interface WalletBalance {
  code: string;
  amount: number;
  /** The wallet's own name, for codes that the app has no text for. */
  title?: string;
  translationKey?: string;
  icon?: unknown;
  currency?: string;
  disabled: boolean;
}

/** Reads the back end's balances, sorted by their codes. One that can't be read is left out: it is unknown, not 0. */
export function readBalances(rows: readonly Fields[]): WalletBalance[] {
  return rows.flatMap((row) => readBalance(row) ?? []).sort((a, b) => Number(a.code) - Number(b.code));
}

function readBalance(row: Fields): WalletBalance | undefined {
  const amount = numberOf(row.balance ?? row.amount);
  if (amount === undefined) return undefined;
  return {
    code: textOf(row.code) ?? '',
    amount,
    title: textOf(row.name ?? row.title),
    translationKey: textOf(row.translationKey),
    icon: row.icon,
    currency: textOf(row.currency),
    disabled: isTrue(row.disabled),
  };
}
