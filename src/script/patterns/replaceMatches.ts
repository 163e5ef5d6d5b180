import { budgetAtOnce } from '../RunBudget';
import { ScriptError } from '../ScriptError';
import { parsePattern } from './parsePattern';
import { textOfGroup } from './parts';
import { Search } from './Search';

/** What the groups of a pattern have taken, the whole match first. */
type Groups = readonly (string | undefined)[];

/**
 * Replaces every match of a regular expression; a pattern that is none leaves the text as it is.
 *
 * The browser's own search gives the same, but with some patterns, such as (a+)+$, it would take years, and
 * nothing can stop it. This one spends from the budget of the script that called.
 */
export function replaceMatches(
  text: string,
  pattern: string,
  replacement: (groups: Groups) => string,
): string {
  if (!isValid(pattern)) return text;
  const { steps, groupCount } = parsePattern(pattern);

  let replaced = '';
  let end = 0;
  for (let start = 0; start <= text.length; ) {
    const search = new Search(text, steps, start);
    const isFound = search.run();
    if (isFound) {
      const groups = Array.from({ length: groupCount }, (_, index) => textOfGroup(search, index));
      replaced += text.slice(end, start) + replacement(groups);
      end = search.position;
    }
    start = isFound && end > start ? end : start + 1;
  }
  return replaced + text.slice(end);
}

/**
 * Whether a pattern is found anywhere in a text. It may come from outside, so it is given up when it would take too long.
 * Fails on a pattern that is none.
 */
export function matchesPattern(text: string, pattern: string): boolean {
  const isFound = () => {
    let count = 0;
    replaceMatches(text, pattern, () => String(count++));
    return count > 0;
  };
  if (!isValid(pattern)) throw new ScriptError('No pattern');
  return budgetAtOnce().run(isFound, undefined);
}

function isValid(pattern: string): boolean {
  try {
    new RegExp(pattern);
    return true;
  } catch {
    return false;
  }
}
