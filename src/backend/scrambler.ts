import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import { AppInfoService } from '../platform/AppInfoService';
import { ALPHABET } from './scrambler/alphabet';
import { dedupeSymbols, rotateList, symbolList } from './scrambler/symbols';

const ROTATIONS = 64;
const VERSION = '__3';

/** Hides a short text so that only the back end can read it; fails with "Invalid key length" or "Can't encrypt data: too long". */
export function scramblePayload(seedA: string, text: string, key: string, seedB: string): string {
  const symbols = symbolList(seedA, key, seedB);
  const rotation = crypto.getRandomValues(new Uint8Array(1))[0]! % ROTATIONS;
  const data = substitute(dedupeSymbols(rotateList(symbols, rotation)), text);
  const length = String(data.length);
  const lengthSymbol = dedupeSymbols(symbols)[length.length];
  if (!lengthSymbol) throw new Error("Can't encrypt data: too long");
  return lengthSymbol + length + data + rotation.toString(16).padStart(2, '0') + VERSION;
}

/** The same with the signed-in customer's number, device and token. */
export function scrambleForSession(value: string): string {
  const { msisdn, accessToken } = container.get(StoreData).data;
  const { uuid } = container.get(AppInfoService).cachedAppInfo;
  return scramblePayload(String(msisdn ?? ''), value, uuid, String(accessToken ?? ''));
}

/** Characters outside the alphabet stay as they are. */
function substitute(table: readonly string[], text: string): string {
  return [...text].map((character) => table[ALPHABET.indexOf(character)] ?? character).join('');
}
