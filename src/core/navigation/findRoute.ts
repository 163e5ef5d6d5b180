import { decodeText } from '../values/decodeText';
import type { AppModule, RouteEntry } from './AppModule';
import type { Guard, Route, Texts } from './route';

/**
 * The first page of the tree whose whole path matches, with or without a last "/". A module's own address
 * without a page of its own leads home, so a mount path never ends in nothing.
 */
export function findRoute(root: AppModule, path: string): Route | { redirect: string } | undefined {
  const wanted = segmentsOf(path);
  let mounted = false;

  const search = (module: AppModule, before: string[], guards: readonly Guard[]): Route | undefined => {
    if (isSamePath(before, wanted)) mounted = true;
    for (const entry of module.routes.values()) {
      const pattern = [...before, ...segmentsOf(entry.path)];
      const found = matchEntry(entry, pattern, [...guards, ...entry.guards]);
      if (found) return found;
    }
    return undefined;
  };

  const matchEntry = (entry: RouteEntry, pattern: string[], guards: readonly Guard[]): Route | undefined => {
    if ('module' in entry)
      return startsLike(pattern, wanted) ? search(entry.module, pattern, guards) : undefined;
    if (pattern.length !== wanted.length) return undefined;
    const params = matchSegments(pattern, wanted);
    return params && { page: entry.page, guards, params };
  };

  return search(root, [], []) ?? (mounted ? { redirect: '/home' } : undefined);
}

/** What a path has in the places of a pattern's ":names"; nothing when it is another one. */
export function matchPath(pattern: string, path: string): Texts | undefined {
  const [wanted, given] = [segmentsOf(pattern), segmentsOf(path)];
  return wanted.length === given.length ? matchSegments(wanted, given) : undefined;
}

function segmentsOf(path: string): string[] {
  return path.split('/').filter((segment) => segment !== '');
}

function isSamePath(pattern: string[], path: string[]): boolean {
  return pattern.length === path.length && matchSegments(pattern, path) !== undefined;
}

function startsLike(pattern: string[], path: string[]): boolean {
  return pattern.length <= path.length && matchSegments(pattern, path) !== undefined;
}

function matchSegments(pattern: string[], path: string[]): Texts | undefined {
  const params: Record<string, string> = {};
  for (const [index, segment] of pattern.entries()) {
    const given = path[index] ?? '';
    if (segment.startsWith(':')) params[segment.slice(1)] = decodeText(given);
    else if (segment !== given) return undefined;
  }
  return params;
}
