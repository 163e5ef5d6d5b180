/**
 * Whether a pattern means this version of the app, "3.1.0-245": the same text, or "3.1.0-*" and "3.1.0" for every
 * build of 3.1.0, or "*" for all there are.
 */
export function matchesVersion(appVersion: string, pattern: string): boolean {
  if (pattern === '*') return true;
  const [version, build] = pattern.split('-');
  const [ownVersion, ownBuild] = appVersion.split('-');
  return version !== '' && version === ownVersion && (!build || build === '*' || build === ownBuild);
}

/** Patterns are separated by ";". */
export function matchesAnyVersion(appVersion: string, patterns: string): boolean {
  return patterns.split(';').some((pattern) => matchesVersion(appVersion, pattern.trim()));
}
