import type { DataMap } from '../../../core/StoreData';
import { parseNumber } from '../../../core/values/tryParseNumber';

/** One balance: what a wallet or an account holds. */
export interface SoldData {
  code: string;
  amount: number;
  /** The wallet's own name, for codes that the app has no text for. */
  title?: string;
  translationKey?: string;
  icon?: unknown;
  currency?: string;
  disabled: boolean;
}

/**
 * Reads the back end's balances, sorted by their codes. A wallet that came without an amount is left out: an
 * unknown balance is not 0.
 */
export function readBalances(entries: readonly DataMap[]): SoldData[] {
  return entries
    .flatMap((entry) => soldDataFromJson(entry) ?? [])
    .filter((line) => line.amount >= 0)
    .sort((a, b) => Number(a.code) - Number(b.code));
}

function soldDataFromJson(entry: DataMap): SoldData | undefined {
  const amount = entry.balance ?? entry.amount;
  if (amount === undefined || amount === null) return undefined;
  return {
    code: String(entry.code ?? ''),
    amount: parseNumber(String(amount)),
    title: textOf(entry.name ?? entry.title),
    translationKey: textOf(entry.translationKey),
    icon: entry.icon,
    currency: textOf(entry.currency),
    disabled: entry.disabled === true,
  };
}

function textOf(value: unknown): string | undefined {
  return typeof value === 'string' ? value : undefined;
}
