import { createHash, createHmac, randomBytes } from 'node:crypto';
import { expect, test } from 'vitest';
import { createInterpreter, evalScript, scriptText } from '..';
import { hmacSha256 } from './hmacSha256';
import { md5 } from './md5';

test('digests agree with the platform, at every length around a block', () => {
  for (let length = 0; length < 140; length++) {
    const message = randomBytes(length);
    const key = randomBytes(length);
    expect(md5(message)).toBe(createHash('md5').update(message).digest('hex'));
    expect(Buffer.from(hmacSha256(key, message))).toEqual(createHmac('sha256', key).update(message).digest());
  }
});

test('a token is signed with the secret, and read back', () => {
  const token = evalScript(
    createInterpreter(),
    'jwtEncode({sub: "é", iat: 1, aud: ["a", "b"]}, "key")',
  ) as string;
  const [header, payload, signature] = token.split('.') as [string, string, string];
  const decode = (part: string) => JSON.parse(Buffer.from(part, 'base64url').toString());
  expect(decode(header)).toEqual({ alg: 'HS256', typ: 'JWT' });
  expect(decode(payload)).toEqual({ sub: 'é', iat: expect.any(Number), aud: ['a', 'b'], iss: '' });
  expect(decode(payload).iat).toBeCloseTo(Date.now() / 1000, -1);
  expect(signature).toBe(createHmac('sha256', 'key').update(`${header}.${payload}`).digest('base64url'));

  const script = 't = jwtDecode(token); [t["audience"], t["header"], t["issuer"], t["jwtId"], t["subject"]]';
  expect(scriptText(evalScript(createInterpreter(), script, { token }))).toBe(
    '[a, {alg: HS256, typ: JWT}, , null, é]',
  );
});

test.each([
  [
    'a plain text as its payload',
    'e30.aGVsbG8.x',
    '{audience: null, header: {}, issuer: null, jwtId: null, subject: null, payload: hello}',
  ],
  ['one part only', 'e30', 'null'],
  ['no JSON as its header', 'aGVsbG8.e30', 'null'],
])('a token with %s', (_, token, text) => {
  expect(scriptText(evalScript(createInterpreter(), 'jwtDecode(token)', { token }))).toBe(text);
});
