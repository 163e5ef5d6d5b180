import { ScriptError } from '../ScriptError';

/** As many as a call may have arguments. */
const BYTES_AT_ONCE = 8192;

/** Standard base64 of the bytes. */
export function encodeBase64(bytes: Uint8Array | readonly number[]): string {
  let binary = '';
  for (let start = 0; start < bytes.length; start += BYTES_AT_ONCE) {
    binary += String.fromCharCode(...bytes.slice(start, start + BYTES_AT_ONCE));
  }
  return btoa(binary);
}

/** Reads both alphabets of base64, the standard one and that for addresses. */
export function decodeBase64(text: string): Uint8Array {
  // The browser would look past blanks and a missing end.
  if (text.length % 4 !== 0 || /\s/.test(text)) throw new ScriptError('Invalid base64');
  const binary = atob(text.replaceAll('-', '+').replaceAll('_', '/'));
  return Uint8Array.from(binary, (character) => character.charCodeAt(0));
}

export function encodeBase64Url(bytes: Uint8Array): string {
  return encodeBase64(bytes).replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '');
}
