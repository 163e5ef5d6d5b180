import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { tryParseNumber } from '../../core/values/tryParseNumber';

const MINUTE_MS = 60_000;
/** The phone knows the back end's time only about as well. */
const CLOCK_MS = 2000;

interface Movement {
  direction: 'out' | 'in';
  /** With and without the fees, where nobody knows which of them the history tells. */
  amounts: readonly number[];
  /** In milliseconds, by the back end's clock. */
  since: number;
}

/** Whether the history of the money account tells of it. Few payments ask: the code for it comes only then. */
export async function hasMoved({ direction, amounts, since }: Movement, pin: string): Promise<boolean> {
  const [{ TransactionHistory }, { directionOf }] = await Promise.all([
    import('./TransactionHistory'),
    import('./transactionTexts'),
  ]);
  const history = new TransactionHistory(container.get(ApiClient));
  const { transactions } = await history.fetchLastTransactions(container.get(StoreData).ownNumber, pin);
  return transactions.some((item) => {
    const amount = tryParseNumber(item.transactionAmount);
    const isSame = directionOf(item) === direction && amount !== undefined && amounts.includes(amount);
    return isSame && isSince(item.date.getTime(), since);
  });
}

/** Some histories know no seconds. Of those that do, the same payment a moment earlier must not prove this one. */
function isSince(date: number, since: number): boolean {
  const knowsSeconds = date % MINUTE_MS !== 0;
  return date >= (knowsSeconds ? since - CLOCK_MS : since - (since % MINUTE_MS));
}
