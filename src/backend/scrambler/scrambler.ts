import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { type DataMap, StoreData } from '../../core/StoreData';
import { AppInfoService } from '../../platform/AppInfoService';
import { dedupeSymbols, rotateList, symbolList } from './symbols';

const ROTATIONS = 64;
const VERSION = '__3';

/**
 * Hides a short text so that only the back end can read it; fails with "Invalid key length" or "Can't encrypt data: too
 * long". A character's place in the alphabet says which symbol stands for it.
 */
export function scramblePayload(
  seedA: string,
  text: string,
  key: string,
  seedB: string,
  alphabet: string,
): string {
  const symbols = symbolList(seedA, key, seedB);
  const rotation = crypto.getRandomValues(new Uint8Array(1))[0]! % ROTATIONS;
  const table = dedupeSymbols(rotateList(symbols, rotation), alphabet);
  // Characters outside the alphabet stay as they are.
  const data = [...text].map((character) => table[alphabet.indexOf(character)] ?? character).join('');
  const length = String(data.length);
  const lengthSymbol = dedupeSymbols(symbols, alphabet)[length.length];
  if (!lengthSymbol) throw new Error("Can't encrypt data: too long");
  return lengthSymbol + length + data + rotation.toString(16).padStart(2, '0') + VERSION;
}

/** Hides a PIN so that only the receiver of one call can read it: with the number, device and token that it carries. */
export type Scramble = (secret: string) => string;

export function scrambleFor({ msisdn, accessToken }: DataMap, uuid: string, alphabet: string): Scramble {
  return (secret) => scramblePayload(String(msisdn ?? ''), secret, uuid, String(accessToken ?? ''), alphabet);
}

/** For scripts, which send it themselves. With the token of this moment: calls of our own have `postWithPin`. */
export function scrambleForSession(value: string): string {
  const { uuid } = container.get(AppInfoService).cachedAppInfo;
  return scrambleFor(container.get(StoreData).data, uuid, container.get(AppConfig).alphabet)(value);
}
