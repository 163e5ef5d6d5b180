import type { TvProgramme } from './TvProgramme';

/** What is on now, and what comes after it. */
export interface ChannelGuide {
  current: TvProgramme;
  /** From the next programme on. */
  upcoming: readonly TvProgramme[];
}

/** One guide, or none for a channel that tells nothing. The programmes come in the order in which they begin. */
export function readGuide(programmes: readonly TvProgramme[]): readonly ChannelGuide[] {
  if (!programmes.length) return [];
  const place = programmes.findIndex(({ isInProgress }) => isInProgress);
  const current = programmes[place];
  if (!current) throw new TypeError('Nobody knows what is on now');
  const next = programmes.slice(place).find((programme) => !isSameSlot(programme, current));
  const isUpcoming = (programme: TvProgramme) =>
    next !== undefined && programme.start >= next.start && !isSameSlot(programme, current);
  return [{ current, upcoming: programmes.filter(isUpcoming) }];
}

/** Several programmes may run at the same time, such as one in each language. */
export function isSameSlot(one: TvProgramme, other: TvProgramme): boolean {
  return one.start.getTime() === other.start.getTime() && one.end.getTime() === other.end.getTime();
}
