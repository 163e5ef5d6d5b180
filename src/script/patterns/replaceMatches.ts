import { parsePattern } from './parsePattern';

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
  const { match, groupCount } = parsePattern(pattern);

  let replaced = '';
  let end = 0;
  for (let start = 0; start <= text.length; ) {
    const groups = new Array<string | undefined>(groupCount).fill(undefined);
    const isFound = match({ text, groups }, start, () => true);
    const length = groups[0]?.length ?? 0;
    if (isFound) {
      replaced += text.slice(end, start) + replacement(groups);
      end = start + length;
    }
    start += length || 1;
  }
  return replaced + text.slice(end);
}

function isValid(pattern: string): boolean {
  try {
    new RegExp(pattern);
    return true;
  } catch {
    return false;
  }
}
