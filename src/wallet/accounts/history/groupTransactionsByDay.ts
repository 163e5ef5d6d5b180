import { formatIsoDate } from '../../../widgets/dates/dateTexts';

export interface Day<T> {
  date: Date;
  items: readonly T[];
}

/** Puts together what happened on the same local day, the newest first. */
export function groupTransactionsByDay<T>(items: readonly T[], dateOf: (item: T) => Date): readonly Day<T>[] {
  const days = new Map<string, T[]>();
  for (const item of [...items].sort((one, other) => dateOf(other).getTime() - dateOf(one).getTime())) {
    const key = formatIsoDate(dateOf(item));
    const ofDay = days.get(key);
    if (ofDay) ofDay.push(item);
    else days.set(key, [item]);
  }
  return [...days.values()].map((ofDay) => ({ date: dateOf(ofDay[0] as T), items: ofDay }));
}
