import { type Day, groupByDay } from '../../../widgets/dates/groupByDay';

/** Puts together what happened on the same local day, the newest first. */
export function groupTransactionsByDay<T>(items: readonly T[], dateOf: (item: T) => Date): readonly Day<T>[] {
  const newestFirst = [...items].sort((one, other) => dateOf(other).getTime() - dateOf(one).getTime());
  return groupByDay(newestFirst, dateOf);
}
