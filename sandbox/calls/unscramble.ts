import { dedupeSymbols, rotateList, symbolList } from '../../src/backend/scrambler/symbols';
import { ALPHABET } from '../operator/appSettings';

/** What the app's scrambler hid, or nothing when it was made with other inputs. */
export function unscramble(
  scrambled: string,
  seedA: string,
  key: string,
  seedB: string,
  alphabet = ALPHABET,
): string | undefined {
  const symbols = readSymbols(seedA, key, seedB);
  if (!symbols) return undefined;
  const digits = dedupeSymbols(symbols, alphabet).indexOf(scrambled.charAt(0));
  const length = Number(scrambled.slice(1, 1 + digits));
  const data = scrambled.slice(1 + digits, 1 + digits + length);
  const tail = /^([0-9a-f]{2})__3$/.exec(scrambled.slice(1 + digits + length));
  if (!tail || data.length !== length) return undefined;
  const table = dedupeSymbols(rotateList(symbols, Number.parseInt(tail[1]!, 16)), alphabet);
  return [...data].map((symbol) => alphabet[table.indexOf(symbol)] ?? symbol).join('');
}

function readSymbols(seedA: string, key: string, seedB: string): string[] | undefined {
  try {
    return symbolList(seedA, key, seedB);
  } catch {
    // Seeds too short for a key come from a stranger, not from the app.
    return undefined;
  }
}
