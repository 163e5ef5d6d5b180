import { formatIsoDate } from './dateTexts';

export interface Day<T> {
  date: Date;
  items: readonly T[];
}

/** Puts together what lies on the same local day, and keeps the order. */
export function groupByDay<T>(items: readonly T[], dateOf: (item: T) => Date): readonly Day<T>[] {
  const days = new Map<string, T[]>();
  for (const item of items) {
    const key = formatIsoDate(dateOf(item));
    const ofDay = days.get(key);
    if (ofDay) ofDay.push(item);
    else days.set(key, [item]);
  }
  return [...days.values()].map((ofDay) => ({ date: dateOf(ofDay[0] as T), items: ofDay }));
}
