import { formatIsoDate } from './dateTexts';

export interface Day<T, D = Date> {
  date: D;
  items: readonly T[];
}

/** Puts together what lies on the same local day, and keeps the order. */
export function groupByDay<T, D extends Date | undefined>(
  items: readonly T[],
  dateOf: (item: T) => D,
): readonly Day<T, D>[] {
  const days = new Map<string | undefined, T[]>();
  for (const item of items) {
    const date = dateOf(item);
    const key = date && formatIsoDate(date);
    const ofDay = days.get(key);
    if (ofDay) ofDay.push(item);
    else days.set(key, [item]);
  }
  return [...days.values()].map((ofDay) => ({ date: dateOf(ofDay[0] as T), items: ofDay }));
}
