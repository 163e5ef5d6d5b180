import { straightText } from '../../platform/straightText';
import type { Texts } from './route';

/** In the query of a page that a link from outside has opened. */
export const FROM_LINK = 'hash';

interface SplitAddress {
  path: string;
  /** Without the "?". */
  query: string;
}

export function splitAddress(address: string): SplitAddress {
  const mark = address.indexOf('?');
  return mark < 0
    ? { path: address, query: '' }
    : { path: address.slice(0, mark), query: address.slice(mark + 1) };
}

/** Adds a query text to whatever query the path already carries. */
export function joinQuery(address: string, query = ''): string {
  const own = splitAddress(address);
  const joined = [own.query, query].filter((part) => part !== '').join('&');
  return joined ? `${own.path}?${joined}` : own.path;
}

/** Writes name=value pairs, each part encoded so that no value can start another one. Absent values are left out. */
export function queryText(values: Readonly<Record<string, unknown>>): string {
  return Object.entries(values)
    .filter(([, value]) => value !== null && value !== undefined)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');
}

/** Anybody can write a link, and a name into it that turns round the number behind it. */
export function readQuery(query: string): Texts {
  const values = [...new URLSearchParams(query)];
  return Object.fromEntries(values.map(([name, value]) => [name, straightText(value)]));
}

/** An app route begins with exactly one "/": "//host" would leave the site. */
export function isAppRoute(link: string): boolean {
  return /^\/(?![/\\])/.test(link);
}
