/**
 * 1 when `a` is newer than `b`, -1 when it is older, else 0. "3.4.0-112" carries a build: with one is newer than
 * without.
 */
export function compareVersions(a: string, b: string): -1 | 0 | 1 {
  const [ours, theirs] = [readParts(a), readParts(b)];
  for (let place = 0; place < 4; place++) {
    const difference = (ours[place] ?? -1) - (theirs[place] ?? -1);
    if (difference) return difference > 0 ? 1 : -1;
  }
  return 0;
}

/** Three numbers at least; what is no number counts as 0. */
function readParts(version: string): number[] {
  const parts = version.split(/[.-]/).map((part) => (/^\d+$/.test(part) ? Number(part) : 0));
  return [...parts, ...Array(Math.max(0, 3 - parts.length)).fill(0)];
}
