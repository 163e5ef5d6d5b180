import { WholeReal } from './numbers';

/** The key under which a map files a value, so that `m[1.0]` finds what `m[1]` has stored. */
export function mapKey(value: unknown): unknown {
  return value instanceof WholeReal ? value.value : value;
}
