import { isOver, isUnlimited, type TelcoBalance } from '../../../money/telco/TelcoBalance';

/** Balances of one kind, such as all that are for calls. */
export interface BalanceGroup {
  /** As the operator calls the kind: "DATA", "VOICE" and so on. */
  label: string;
  balances: readonly TelcoBalance[];
}

const ORDERS: Readonly<Record<string, (balance: TelcoBalance) => number>> = {
  BALANCE: ({ balance }) => Number(balance),
  WEIGHT: ({ weight }) => weight,
};

/** What can still be used, in the order that the operator wants: "BALANCE", "WEIGHT", or as it came. */
export function usableBalances(balances: readonly TelcoBalance[], order: string): readonly TelcoBalance[] {
  const usable = balances.filter((each) => !isOver(each) && (isUnlimited(each) || Number(each.balance) > 0));
  const rank = ORDERS[order];
  return rank ? usable.sort((a, b) => rank(a) - rank(b)) : usable;
}

/** Each kind names the codes of its balances, joined by commas. A balance may also name its kind itself. */
export function groupBalances(
  balances: readonly TelcoBalance[],
  kinds: Readonly<Record<string, unknown>>,
): readonly BalanceGroup[] {
  return Object.entries(kinds)
    .filter(([label]) => label !== 'PRINCIPAL')
    .map(([label, codes]) => {
      const named = balances.filter(({ ballId }) => ballId === label);
      const coded = String(codes)
        .split(',')
        .flatMap((code) => balances.filter((each) => each.code === code.trim()));
      return { label, balances: [...new Set([...named, ...coded])] };
    });
}
