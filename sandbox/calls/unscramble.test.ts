import { randomBytes, randomInt, randomUUID } from 'node:crypto';
import { expect, it } from 'vitest';
import { scramblePayload } from '../../src/backend/scrambler/scrambler';
import { ALPHABET } from '../operator/appSettings';
import { unscramble } from './unscramble';

const CHARACTERS = [...'ABCXYZabcxyz0123456789+/=-_.:; éÉ€š😀'];

function randomText(length: number): string {
  return Array.from({ length }, () => CHARACTERS[randomInt(CHARACTERS.length)]).join('');
}

it('reads back whatever the app scrambled, for every length of number, device and token', () => {
  for (let round = 0; round < 3000; round++) {
    const text = randomText(randomInt(300));
    const number = String(randomInt(10 ** 12)).slice(0, randomInt(13));
    const token = randomBytes(randomInt(20, 600)).toString('base64url');
    const device = randomUUID();

    expect(unscramble(scramblePayload(number, text, device, token, ALPHABET), number, device, token)).toBe(
      text,
    );
  }
});

it('reads nothing that was made for another customer or device', () => {
  const token = randomBytes(48).toString('hex');
  const device = randomUUID();
  const scrambled = scramblePayload('71000001', '2468', device, token, ALPHABET);

  expect(unscramble(scrambled, '71000001', randomUUID(), token)).not.toBe('2468');
  expect(unscramble(scrambled, '71000001', device, randomBytes(48).toString('hex'))).not.toBe('2468');
  expect(unscramble('', '71000001', device, token)).toBeUndefined();
  expect(unscramble(scrambled, '71000001', '', '')).toBeUndefined();
});
