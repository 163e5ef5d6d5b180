import type { TransactionItem } from './TransactionItem';

/** Back ends list transactions in any order. */
export function newestFirst(items: readonly TransactionItem[]): TransactionItem[] {
  return [...items].sort((one, other) => other.date.getTime() - one.date.getTime());
}
