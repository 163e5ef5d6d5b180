import { ALPHABET, type Stretch } from './documentFormats';

/** What may stand at one place, the likeliest first. */
export type Candidates = readonly { letter: string; likeness: number }[];

/** The lines of a zone, letter by letter. */
type Letters = string[][];
type Check = readonly Stretch[];

const WEIGHTS = [7, 3, 1];

/** Whether the last letter of a check is the digit that the others add up to. */
function isCorrect(letters: Letters, check: Check): boolean {
  const all = check.flatMap(([line, from, to]) => letters[line]!.slice(from, to));
  const digit = all.pop()!;
  const sum = all.reduce(
    (total, letter, index) => total + (letter === '<' ? 0 : ALPHABET.indexOf(letter)) * WEIGHTS[index % 3]!,
    0,
  );
  return sum % 10 === (digit === '<' ? 0 : Number(digit));
}

interface Change {
  line: number;
  place: number;
  letter: string;
  /** How much less likely it is than the letter that it replaces. */
  cost: number;
}

/** With enough changes anything adds up. */
const MOST_CHANGES = 2;
const COST_OF_ANY_CHANGE = 0.02;
const HIGHEST_COST = 0.1;
const MOST_DOUBTS = 14;

/** The likeliest letters, save one or two close calls that a check digit proves wrong; nothing when that isn't enough. */
export function settleDoubts(
  lines: readonly (readonly Candidates[])[],
  checks: readonly Check[],
): Letters | undefined {
  let letters = lines.map((line) => line.map(([best]) => best!.letter));
  let changed = 0;
  for (const check of checks) {
    if (isCorrect(letters, check)) continue;
    const repair = repairsOf(doubtsIn(check, lines))
      .map((changes) => ({ letters: withChanges(letters, changes), changes }))
      .find((repaired) => isCorrect(repaired.letters, check));
    if (!repair) return undefined;
    letters = repair.letters;
    changed += repair.changes.length;
  }
  const isSettled = changed <= MOST_CHANGES && checks.every((check) => isCorrect(letters, check));
  return isSettled ? letters : undefined;
}

function doubtsIn(check: Check, lines: readonly (readonly Candidates[])[]): Change[] {
  const changes = check.flatMap(([line, from, to]) =>
    lines[line]!.slice(from, to).flatMap(([best, ...others], index) =>
      others.slice(0, 2).map(({ letter, likeness }) => ({
        line,
        place: from + index,
        letter,
        cost: best!.likeness - likeness,
      })),
    ),
  );
  return inOrder(changes.filter(({ cost }) => cost < HIGHEST_COST)).slice(0, MOST_DOUBTS);
}

/** Single changes and pairs of them. */
function repairsOf(doubts: readonly Change[]): Change[][] {
  const pairs = doubts.flatMap((one, index) =>
    doubts
      .slice(index + 1)
      .filter((other) => other.line !== one.line || other.place !== one.place)
      .map((other) => [one, other]),
  );
  const repairs = [...doubts.map((doubt) => [doubt]), ...pairs].map((changes) => ({
    changes,
    cost: changes.reduce((sum, { cost }) => sum + cost + COST_OF_ANY_CHANGE, 0),
  }));
  return inOrder(repairs).map(({ changes }) => changes);
}

function inOrder<T extends { cost: number }>(choices: readonly T[]): T[] {
  return [...choices].sort((one, other) => one.cost - other.cost);
}

function withChanges(letters: Letters, changes: readonly Change[]): Letters {
  const changed = letters.map((line) => [...line]);
  for (const { line, place, letter } of changes) changed[line]![place] = letter;
  return changed;
}
