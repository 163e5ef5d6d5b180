import { decodeBase64, encodeBase64 } from '../codecs/base64';
import { decodeJwt, signJwtWithSecret } from '../codecs/jwt';
import { md5 } from '../codecs/md5';
import { readJson } from '../codecs/readJson';
import { decodeUtf8, encodeUtf8 } from '../codecs/utf8';
import { writeJson } from '../codecs/writeJson';
import type { ScriptNative } from '../evaluator/Interpreter';
import { countWork } from '../RunBudget';
import { ScriptError } from '../ScriptError';
import { any, type Builtins, builtin, list, plainInteger, text } from './defineBuiltin';

/** Nothing comes of nothing. */
const orNull =
  (native: ScriptNative): ScriptNative =>
  (args, ...caller) =>
    (args[0] ?? null) === null ? null : native(args, ...caller);

export const codecBuiltins: Builtins = {
  fromJson: orNull(builtin([any], (value) => (typeof value === 'string' ? readJson(value) : value))),
  toJson: builtin([any], writeJson),
  fromB64: orNull(([value, encoding]) => fromBytes(decodeBase64(text(value)), encoding)),
  toB64: orNull(([value, encoding]) => toBase64(value, encoding)),
  md5: orNull(builtin([text], (value) => md5(encodeUtf8(value)))),
  jwtEncode: orNull(builtin([any, text], signJwtWithSecret)),
  jwtDecode: orNull(builtin([text], decodeJwt)),
  encodeUriComponent: builtin([text], encodeURIComponent),
  decodeUriComponent: builtin([text], decodeURIComponent),
  encodeUri: builtin([text], encodeURI),
  decodeUri: builtin([text], decodeURIComponent),
};

/** Without an encoding, or with one that is unknown, bytes are UTF-8; null asks for the bytes themselves. */
function fromBytes(bytes: Uint8Array, encoding: unknown): unknown {
  if (encoding === null) {
    countWork(bytes.length);
    return Array.from(bytes);
  }
  if (encoding === 'ascii') refuseNonAscii(bytes);
  return decodeUtf8(bytes);
}

function toBase64(value: unknown, encoding: unknown): string | null {
  if (encoding === null) return encodeBase64(list(value).map(byte));
  if (typeof value !== 'string' && encoding !== 'utf8' && encoding !== 'ascii') return null;
  const bytes = encodeUtf8(text(value));
  if (encoding === 'ascii') refuseNonAscii(bytes);
  return encodeBase64(bytes);
}

function refuseNonAscii(bytes: Uint8Array): void {
  if (bytes.some((value) => value > 127)) throw new ScriptError('Not ASCII');
}

function byte(value: unknown): number {
  const number = plainInteger(value);
  if (number < 0 || number > 255) throw new ScriptError('No byte');
  return number;
}
