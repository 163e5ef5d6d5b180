import { ScriptError } from '../ScriptError';
import { scriptHost } from '../scriptHost';
import { textOf } from '../values/textOf';
import { decodeBase64, encodeBase64Url } from './base64';
import { hmacSha256 } from './hmacSha256';
import { readJson } from './readJson';
import { decodeUtf8, encodeUtf8 } from './utf8';
import { writeJson } from './writeJson';

const HEADER = '{"alg":"HS256","typ":"JWT"}';

/** A token signed with the secret; a map of claims also gets the time of issue and an empty issuer. */
export function signJwtWithSecret(payload: unknown, secret: string): string {
  const now = Math.floor(scriptHost.now() / 1000);
  const claims = payload instanceof Map ? new Map(payload).set('iat', now).set('iss', '') : payload;
  const content = typeof claims === 'string' ? claims : writeJson(claims);
  const signed = [HEADER, content].map((part) => encodeBase64Url(encodeUtf8(part))).join('.');
  return `${signed}.${encodeBase64Url(hmacSha256(encodeUtf8(secret), encodeUtf8(signed)))}`;
}

/** What a token says. Its signature is not verified, so none of it may be trusted. */
export function decodeJwt(token: string): Map<string, unknown> {
  const [headerPart, payloadPart] = token.split('.');
  if (headerPart === undefined || payloadPart === undefined) throw new ScriptError('No token');
  const header = readJson(decodeText(headerPart));
  const payload = jsonOrText(decodeText(payloadPart));
  const claims = payload instanceof Map ? payload : new Map();
  const textOrNull = (name: string) => (claims.get(name) == null ? null : textOf(claims.get(name)));
  return new Map<string, unknown>([
    ['audience', firstAudience(claims.get('aud'))],
    ['header', header instanceof Map ? header : null],
    ['issuer', textOrNull('iss')],
    ['jwtId', textOrNull('jti')],
    ['subject', textOrNull('sub')],
    ['payload', payload],
  ]);
}

/** Tokens leave out the "=" that base64 is filled up with. */
function decodeText(part: string): string {
  return decodeUtf8(decodeBase64(part.padEnd(Math.ceil(part.length / 4) * 4, '=')));
}

function jsonOrText(text: string): unknown {
  try {
    return readJson(text);
  } catch {
    return text;
  }
}

function firstAudience(audience: unknown): unknown {
  const audiences = Array.isArray(audience) ? audience : [audience];
  return audiences.every((name) => typeof name === 'string') ? (audiences[0] ?? null) : null;
}
