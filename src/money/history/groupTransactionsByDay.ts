import { type Day, groupByDay } from '../../widgets/dates/groupByDay';

/** Puts together what happened on the same local day, the newest first. What has no day comes last. */
export function groupTransactionsByDay<T>(
  items: readonly T[],
  dateOf: (item: T) => Date | undefined,
): readonly Day<T, Date | undefined>[] {
  const timeOf = (item: T) => dateOf(item)?.getTime() ?? 0;
  const newestFirst = [...items].sort((one, other) => timeOf(other) - timeOf(one));
  return groupByDay(newestFirst, dateOf);
}
