import { paddedBlocks } from './paddedBlocks';

const PRIMES = Array.from({ length: 312 }, (_, number) => number).filter(isPrime);

function isPrime(number: number): boolean {
  for (let divisor = 2; divisor * divisor <= number; divisor++) if (number % divisor === 0) return false;
  return number > 1;
}

/** The first 32 bits after the point, which is where the digest takes its constants from. */
const fractionBits = (value: number) => Math.floor((value % 1) * 2 ** 32);

const START = PRIMES.slice(0, 8).map((prime) => fractionBits(Math.sqrt(prime)));
const CONSTANTS = PRIMES.slice(0, 64).map((prime) => fractionBits(Math.cbrt(prime)));

const rotate = (word: number, bits: number) => (word >>> bits) | (word << (32 - bits));

/** The SHA-256 digest. The browser's own answers later only, but scripts need the value at once. */
export function sha256(message: Uint8Array): Uint8Array {
  const state = Uint32Array.from(START);
  for (const block of paddedBlocks(message, false)) {
    for (const [index, word] of digestBlock(state, schedule(block)).entries()) state[index]! += word;
  }
  const view = new DataView(new ArrayBuffer(32));
  for (const [index, word] of state.entries()) view.setUint32(4 * index, word);
  return new Uint8Array(view.buffer);
}

/** The block's sixteen words and 48 more that are mixed from them. */
function schedule(block: Uint32Array): Uint32Array {
  const words = new Uint32Array(64);
  words.set(block);
  for (let index = 16; index < 64; index++) {
    const near = words[index - 2]!;
    const far = words[index - 15]!;
    words[index] =
      words[index - 16]! +
      (rotate(far, 7) ^ rotate(far, 18) ^ (far >>> 3)) +
      words[index - 7]! +
      (rotate(near, 17) ^ rotate(near, 19) ^ (near >>> 10));
  }
  return words;
}

function digestBlock(state: Uint32Array, words: Uint32Array): number[] {
  let [a = 0, b = 0, c = 0, d = 0, e = 0, f = 0, g = 0, h = 0] = state;
  for (const [index, word] of words.entries()) {
    const choice = (e & f) ^ (~e & g);
    const majority = (a & b) ^ (a & c) ^ (b & c);
    const first = h + (rotate(e, 6) ^ rotate(e, 11) ^ rotate(e, 25)) + choice + CONSTANTS[index]! + word;
    const second = (rotate(a, 2) ^ rotate(a, 13) ^ rotate(a, 22)) + majority;
    [a, b, c, d, e, f, g, h] = [(first + second) | 0, a, b, c, (d + first) | 0, e, f, g];
  }
  return [a, b, c, d, e, f, g, h];
}
