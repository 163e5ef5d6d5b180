import { digitProduct, rotateList } from '../../backend/scrambler/symbols';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { encodeBase64 } from '../../script/codecs/base64';
import { sha256 } from '../../script/codecs/sha256';
import { encodeUtf8 } from '../../script/codecs/utf8';

const ROTATIONS = 64;
const VERSION = '__3';

/**
 * Hides a text so that only the mini-app platform can read it. The steps and the alphabet's order are agreed with the
 * platform: with any other it reads nothing.
 */
export function scrambleText(text: unknown): string {
  if (typeof text !== 'string') throw new TypeError('Only texts can be hidden');
  const config = container.get(AppConfig);
  const alphabet = [...config.text('uid.alphabet')];
  if (alphabet.length !== ROTATIONS) throw new Error('The platform’s alphabet is not set');
  const keys = keySymbols(hexDigest(config.text('uid.secret')), hexDigest(config.text('uid.id')));
  const rotation = crypto.getRandomValues(new Uint8Array(1))[0]! % ROTATIONS;
  const table = [...new Set([...rotateList(keys, rotation), ...alphabet])];
  const body = Array.from(text, (character) => table[alphabet.indexOf(character)] ?? character).join('');
  const length = String(body.length);
  const head = [...new Set([...keys, ...alphabet])][length.length];
  return `${head}${length}${body}${rotation.toString(16).padStart(2, '0')}${VERSION}`;
}

function keySymbols(secret: string, id: string): string[] {
  const symbols = [...encodeBase64(encodeUtf8(`${secret}_${secret}`)).replaceAll('=', '')];
  // As many digests in hexadecimal always fill the second largest table.
  return rotateList(symbols, digitProduct(id, 64));
}

function hexDigest(text: string): string {
  return Array.from(sha256(encodeUtf8(text)), (byte) => byte.toString(16).padStart(2, '0')).join('');
}
