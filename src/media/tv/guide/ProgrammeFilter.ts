import type { TvProgramme } from './TvProgramme';

/** By what programmes are chosen. */
export const FILTERS = ['language', 'category'] as const;

export type ProgrammeFilter = Readonly<Record<(typeof FILTERS)[number], readonly string[]>>;

export const EVERYTHING: ProgrammeFilter = { language: [], category: [] };

/** All that the programmes have, in the order in which it first appears. */
export function filterOptions(programmes: readonly TvProgramme[]): ProgrammeFilter {
  const optionsOf = (name: keyof ProgrammeFilter) => [
    ...new Set(programmes.flatMap((programme) => programme[name] ?? [])),
  ];
  return { language: optionsOf('language'), category: optionsOf('category') };
}

/** Those in one of the chosen languages, and those of one of the chosen categories. Nothing chosen means all. */
export function filterProgrammes(
  programmes: readonly TvProgramme[],
  filter: ProgrammeFilter,
): readonly TvProgramme[] {
  if (FILTERS.every((name) => !filter[name].length)) return programmes;
  return programmes.filter((programme) =>
    FILTERS.some((name) => filter[name].includes(programme[name] ?? '')),
  );
}
