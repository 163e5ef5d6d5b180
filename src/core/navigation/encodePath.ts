import { decodeText } from '../values/decodeText';

/**
 * A path from outside for an address, each part encoded once, however it came. Null for one that would climb out of its
 * folder.
 */
export function encodePath(path: string): string | null {
  const parts = path.split('/').map(decodeText);
  if (parts.some((part) => part.split(/[/\\]/).includes('..'))) return null;
  return parts.map(encodeURIComponent).join('/');
}
