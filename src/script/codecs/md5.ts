import { paddedBlocks } from './paddedBlocks';

const SHIFTS = [
  [7, 12, 17, 22],
  [5, 9, 14, 20],
  [4, 11, 16, 23],
  [6, 10, 15, 21],
];

const CONSTANTS = Array.from({ length: 64 }, (_, step) => Math.floor(Math.abs(Math.sin(step + 1)) * 2 ** 32));

/** How each of the four rounds mixes the words, and which word of the block it takes next. */
const ROUNDS: [mix: (b: number, c: number, d: number) => number, word: (step: number) => number][] = [
  [(b, c, d) => (b & c) | (~b & d), (step) => step],
  [(b, c, d) => (b & d) | (c & ~d), (step) => 5 * step + 1],
  [(b, c, d) => b ^ c ^ d, (step) => 3 * step + 5],
  [(b, c, d) => c ^ (b | ~d), (step) => 7 * step],
];

/** The MD5 digest (RFC 1321) in hexadecimal digits. */
export function md5(message: Uint8Array): string {
  const state = new Uint32Array([0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476]);
  for (const block of paddedBlocks(message, true)) {
    for (const [index, word] of digestBlock(state, block).entries()) state[index]! += word;
  }
  const view = new DataView(new ArrayBuffer(16));
  for (const [index, word] of state.entries()) view.setUint32(4 * index, word, true);
  return Array.from(new Uint8Array(view.buffer), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

function digestBlock(state: Uint32Array, block: Uint32Array): number[] {
  let [a, b, c, d] = state as unknown as [number, number, number, number];
  for (const [step, constant] of CONSTANTS.entries()) {
    const round = step >> 4;
    const [mix, word] = ROUNDS[round]!;
    const sum = (a + mix(b, c, d) + constant + block[word(step) % 16]!) | 0;
    const shift = SHIFTS[round]![step % 4]!;
    [a, b, c, d] = [d, (b + ((sum << shift) | (sum >>> (32 - shift)))) | 0, b, c];
  }
  return [a, b, c, d];
}
