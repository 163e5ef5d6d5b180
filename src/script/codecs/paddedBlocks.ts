import { countWork } from '../RunBudget';

const BLOCK = 64;

/**
 * A message as the digests read it: closed by a 1 bit, filled with zeros and ended by its length in bits, in
 * blocks of sixteen 32-bit words.
 */
export function* paddedBlocks(message: Uint8Array, littleEndian: boolean): Generator<Uint32Array> {
  const length = Math.ceil((message.length + 9) / BLOCK) * BLOCK;
  const view = new DataView(new ArrayBuffer(length));
  const bytes = new Uint8Array(view.buffer);
  bytes.set(message);
  bytes[message.length] = 0x80;
  view.setBigUint64(length - 8, BigInt(message.length) * 8n, littleEndian);
  for (let start = 0; start < length; start += BLOCK) {
    countWork();
    yield Uint32Array.from({ length: 16 }, (_, index) => view.getUint32(start + 4 * index, littleEndian));
  }
}
