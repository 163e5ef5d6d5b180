import { countWork } from '../RunBudget';
import type { Search, Step } from './Search';

/** A part of a pattern: it adds its steps to those of the parts before it. */
export type Part = (steps: Step[]) => void;

export type CharacterTest = (character: string) => boolean;

export interface Repetition {
  readonly least: number;
  readonly most: number;
  /** Whether it takes as little as it can rather than as much. */
  readonly isLazy: boolean;
}

/** A group's text, as the notes of a search hold it: where it starts, and where it ends. */
export function textOfGroup(search: Search, index: number): string | undefined {
  const end = search.note(2 * index + 1);
  return end === undefined ? undefined : search.text.slice(search.note(2 * index), end);
}

export function inOrder(parts: readonly Part[]): Part {
  return (steps) => {
    for (const part of parts) part(steps);
  };
}

export function character(fits: CharacterTest): Part {
  return (steps) => {
    steps.push((search) => {
      const { text, position } = search;
      search.position++;
      return position < text.length && fits(text.charAt(position));
    });
  };
}

export function either(options: readonly Part[]): Part {
  return (steps) => {
    const leaps: number[] = [];
    for (const option of options.slice(0, -1)) {
      const fork = reserve(steps);
      option(steps);
      leaps.push(reserve(steps));
      const other = steps.length;
      steps[fork] = (search) => {
        search.mayAlsoTake(other);
        return true;
      };
    }
    options.at(-1)?.(steps);
    const end = steps.length;
    for (const leap of leaps) steps[leap] = goTo(end);
  };
}

/** `place` is a note of its own, for where the group begins. */
export function group(index: number, place: number, content: Part): Part {
  return (steps) => {
    steps.push(notePosition(place));
    content(steps);
    steps.push((search) => {
      search.write(2 * index, search.note(place));
      search.write(2 * index + 1, search.position);
      return true;
    });
  };
}

/** The same text once more as that group has taken. */
export function reference(index: number): Part {
  return (steps) => {
    steps.push((search) => {
      const taken = textOfGroup(search, index) ?? '';
      const isThere = search.text.startsWith(taken, search.position);
      search.position += taken.length;
      return isThere;
    });
  };
}

export function edge(isEdge: (text: string, position: number) => boolean): Part {
  return (steps) => {
    steps.push(({ text, position }) => isEdge(text, position));
  };
}

/** Whether the content stands ahead of the position, or behind it, without taking it. */
export function look(content: Part, place: number, isBehind: boolean, isWanted: boolean): Part {
  return (steps) => {
    const looking = reserve(steps);
    const from = steps.length;
    content(steps);
    if (isBehind) steps.push((search) => search.position === search.note(place));
    steps.push(goTo(Number.POSITIVE_INFINITY));
    const end = steps.length;
    steps[looking] = (search) => {
      search.next = end;
      return (isBehind ? isBehindPosition(search) : search.look(from, isWanted)) === isWanted;
    };

    function isBehindPosition(search: Search): boolean {
      const position = search.position;
      search.write(place, position);
      let isFound = false;
      while (!isFound && search.position >= 0) {
        isFound = search.look(from, isWanted);
        search.position--;
      }
      search.position = position;
      return isFound;
    }
  };
}

/** Repeats what takes one character at a time: one step takes them all, and one more or less when asked again. */
export function repeatCharacter(fits: CharacterTest, place: number, repetition: Repetition): Part {
  const { least, most, isLazy } = repetition;
  const fitsAt = ({ text }: Search, position: number) => {
    countWork(0.5);
    return position < text.length && fits(text.charAt(position));
  };
  const takeOneMore = (search: Search, start: number) => {
    const isMore = search.position - start < most && fitsAt(search, search.position);
    if (isMore) search.position++;
    return isMore;
  };
  return (steps) => {
    const retry = steps.length + 1;
    steps.push((search) => {
      const start = search.position;
      while (search.position < start + least) if (!takeOneMore(search, start)) return false;
      while (!isLazy && takeOneMore(search, start));
      search.write(place, start);
      if (isLazy || search.position > start + least) search.mayAlsoTake(retry);
      search.next = retry + 1;
      return true;
    });
    steps.push((search) => {
      const start = search.note(place)!;
      if (!isLazy) search.position--;
      else if (!takeOneMore(search, start)) return false;
      if (isLazy || search.position > start + least) search.mayAlsoTake(retry);
      return true;
    });
  };
}

/** Repeats anything else. Each round forgets what the groups within it have taken in the one before. */
export function repeat(
  content: Part,
  { least, most, isLazy }: Repetition,
  groups: { from: number; to: number },
  places: { rounds: number; start: number },
): Part {
  return (steps) => {
    steps.push((search) => {
      search.write(places.rounds, 0);
      return true;
    });
    const head = reserve(steps);
    const body = steps.length;
    steps.push((search) => {
      search.write(places.start, search.position);
      for (let group = groups.from; group < groups.to; group++) search.write(2 * group + 1, undefined);
      return true;
    });
    content(steps);
    steps.push((search) => {
      const rounds = search.note(places.rounds)!;
      // A round that takes nothing would be followed by the same one for ever.
      if (rounds >= least && search.position === search.note(places.start)) return false;
      search.write(places.rounds, rounds + 1);
      search.next = head;
      return true;
    });
    const end = steps.length;
    steps[head] = (search) => {
      const rounds = search.note(places.rounds)!;
      const [first, other] = isLazy ? [end, body] : [body, end];
      if (rounds >= least && rounds < most) search.mayAlsoTake(other);
      search.next = rounds < least ? body : rounds >= most ? end : first;
      return true;
    };
  };
}

/** Keeps a place for a step that has to know those after it. */
function reserve(steps: Step[]): number {
  return steps.push(() => true) - 1;
}

function goTo(step: number): Step {
  return (search) => {
    search.next = step;
    return true;
  };
}

function notePosition(place: number): Step {
  return (search) => {
    search.write(place, search.position);
    return true;
  };
}
