import { createDecipheriv, createECDH, createPublicKey, hkdfSync, randomBytes, verify } from 'node:crypto';
import { afterEach, expect, it, vi } from 'vitest';
import { fitPush } from './fitPush';
import { PushSender } from './PushSender';

const phone = createECDH('prime256v1');
const openKey = phone.generateKeys();
const auth = randomBytes(16);
const address = {
  endpoint: 'https://push.example/phone',
  keys: { p256dh: openKey.toString('base64url'), auth: auth.toString('base64url') },
};

afterEach(() => vi.unstubAllGlobals());

/** What the push server of the browser's maker answers. */
function answer(status: number) {
  const post = vi.fn<typeof fetch>(async () => new Response(null, { status }));
  vi.stubGlobal('fetch', post);
  return post;
}

it('writes so that only that browser can read it, and proves whose message it is', async () => {
  const post = answer(201);
  const sender = new PushSender();
  expect(await sender.send(address, { title: 'Été' })).toBe(true);
  const { headers, body } = lastRequest(post);
  expect(JSON.parse(open(body))).toEqual({ title: 'Été' });
  const [, pass = '', key = ''] = /^vapid t=(.+), k=(.+)$/.exec(headers.authorization ?? '') ?? [];
  const [head, claims = '', signature = ''] = pass.split('.');
  expect(JSON.parse(Buffer.from(claims, 'base64url').toString()).aud).toBe('https://push.example');
  expect(key).toBe(sender.publicKey);
  const point = Buffer.from(key, 'base64url');
  const [x, y] = [point.subarray(1, 33), point.subarray(33)].map((part) => part.toString('base64url'));
  const signer = createPublicKey({ format: 'jwk', key: { kty: 'EC', crv: 'P-256', x, y } });
  const signed = Buffer.from(`${head}.${claims}`);
  const isSigned = verify(
    'sha256',
    signed,
    { key: signer, dsaEncoding: 'ieee-p1363' },
    Buffer.from(signature, 'base64url'),
  );
  expect(isSigned).toBe(true);
});

it.each([
  ['a long text', { title: 'Bonjour', body: 'Un été à Maun 😀 '.repeat(400) }],
  ['a long text with signs that take more room', { title: 'Bonjour', body: '"\n\u0001'.repeat(1500) }],
  ['a long title', { title: '😀'.repeat(2000), body: 'Bonjour' }],
])('%s arrives shortened, but never within a character', async (_case, message) => {
  const post = answer(201);
  await new PushSender().send(address, fitPush({ identifier: '1', ...message }));
  const { body } = lastRequest(post);
  expect(body.length).toBeLessThanOrEqual(4096);
  const { title, body: text } = JSON.parse(open(body));
  expect(text + title).toContain('…');
  for (const [short, whole] of [
    [title, message.title],
    [text, message.body],
  ]) {
    const start = short.replace('…', '');
    expect(whole.startsWith(start) && start.isWellFormed()).toBe(true);
  }
});

it('tells a phone that is gone from a push server that is in trouble', async () => {
  answer(410);
  expect(await new PushSender().send(address, {})).toBe(false);
  answer(500);
  await expect(new PushSender().send(address, {})).rejects.toThrow('500');
});

function lastRequest({ mock }: ReturnType<typeof answer>) {
  const [, request] = mock.lastCall as [string, { headers: Record<string, string>; body: Buffer }];
  return request;
}

/** As the browser does. */
function open(body: Buffer): string {
  const [salt, sender, sealed] = [body.subarray(0, 16), body.subarray(21, 86), body.subarray(86)];
  const derive = (from: Buffer, with_: Buffer, about: Buffer | string, length: number) =>
    Buffer.from(hkdfSync('sha256', from, with_, about, length));
  const about = Buffer.concat([Buffer.from('WebPush: info\0'), openKey, sender]);
  const secret = derive(phone.computeSecret(sender), auth, about, 32);
  const key = derive(secret, salt, 'Content-Encoding: aes128gcm\0', 16);
  const cipher = createDecipheriv('aes-128-gcm', key, derive(secret, salt, 'Content-Encoding: nonce\0', 12));
  cipher.setAuthTag(sealed.subarray(-16));
  const text = Buffer.concat([cipher.update(sealed.subarray(0, -16)), cipher.final()]);
  return text.subarray(0, text.lastIndexOf(2)).toString();
}
