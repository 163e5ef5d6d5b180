import { countWork } from '../RunBudget';

/** A search for one match: the text, and what the pattern's groups have taken of it so far. */
export interface Search {
  readonly text: string;
  readonly groups: (string | undefined)[];
}

/** Asks what follows in the pattern whether it matches from there on. */
type GoOn = (position: number) => boolean;

/** Tries a part of the pattern at a position, in every way it can until what follows matches too. */
export type Matcher = (search: Search, position: number, goOn: GoOn) => boolean;

export type CharacterTest = (character: string) => boolean;

export interface Repetition {
  readonly least: number;
  readonly most: number;
  /** Whether it takes as little as it can rather than as much. */
  readonly isLazy: boolean;
}

const countStep = () => countWork(0.5);

export const nothing: Matcher = (_, position, goOn) => goOn(position);

export function character(fits: CharacterTest): Matcher {
  return (search, position, goOn) => {
    countStep();
    return position < search.text.length && fits(search.text.charAt(position)) && goOn(position + 1);
  };
}

export function inOrder(first: Matcher, second: Matcher): Matcher {
  return (search, position, goOn) => first(search, position, (middle) => second(search, middle, goOn));
}

export function either(options: Matcher[]): Matcher {
  return (search, position, goOn) => options.some((option) => option(search, position, goOn));
}

export function group(index: number, content: Matcher): Matcher {
  return (search, position, goOn) =>
    content(search, position, (end) => {
      const before = search.groups[index];
      search.groups[index] = search.text.slice(position, end);
      if (goOn(end)) return true;
      search.groups[index] = before;
      return false;
    });
}

/** The same text once more as that group has taken. */
export function reference(index: number): Matcher {
  return (search, position, goOn) => {
    const text = search.groups[index] ?? '';
    return search.text.startsWith(text, position) && goOn(position + text.length);
  };
}

export function edge(isEdge: (text: string, position: number) => boolean): Matcher {
  return (search, position, goOn) => isEdge(search.text, position) && goOn(position);
}

/** Whether the content stands ahead of the position, or behind it, without taking it. */
export function look(content: Matcher, isBehind: boolean, isWanted: boolean): Matcher {
  return (search, position, goOn) => {
    const before = [...search.groups];
    if (isThere(search, position) === isWanted && goOn(position)) return true;
    search.groups.splice(0, before.length, ...before);
    return false;
  };

  function isThere(search: Search, position: number): boolean {
    if (!isBehind) return content(search, position, () => true);
    for (let start = position; start >= 0; start--) {
      if (content(search, start, (end) => end === position)) return true;
    }
    return false;
  }
}

/** Repeats what takes one character at a time, without a call within a call for each. */
export function repeatCharacter(fits: CharacterTest, { least, most, isLazy }: Repetition): Matcher {
  return (search, position, goOn) => {
    const { text } = search;
    const last = Math.min(text.length, position + most);
    const fitsAt = (index: number) => {
      countStep();
      return index < last && fits(text.charAt(index));
    };
    const earliest = position + least;
    let end = position;
    while (end < earliest) if (!fitsAt(end++)) return false;
    if (isLazy) {
      while (!goOn(end)) if (!fitsAt(end++)) return false;
      return true;
    }
    while (fitsAt(end)) end++;
    while (!goOn(end)) if (--end < earliest) return false;
    return true;
  };
}

/** Repeats anything else. Each round forgets what the groups within it have taken in the one before. */
export function repeat(
  content: Matcher,
  { least, most, isLazy }: Repetition,
  groups: { from: number; to: number },
): Matcher {
  return (search, start, goOn) => {
    const tryFrom = (position: number, rounds: number): boolean => {
      countStep();
      const stop = () => rounds >= least && goOn(position);
      return isLazy ? stop() || again(position, rounds) : again(position, rounds) || stop();
    };
    const again = (position: number, rounds: number): boolean => {
      if (rounds >= most) return false;
      const before = search.groups.slice(groups.from, groups.to);
      search.groups.fill(undefined, groups.from, groups.to);
      // A round that takes nothing would be followed by the same one for ever.
      const isIdle = (end: number) => end === position && rounds >= least;
      if (content(search, position, (end) => !isIdle(end) && tryFrom(end, rounds + 1))) return true;
      search.groups.splice(groups.from, before.length, ...before);
      return false;
    };
    return tryFrom(start, 0);
  };
}
