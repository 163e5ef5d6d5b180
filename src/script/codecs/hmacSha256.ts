import { sha256 } from './sha256';

const BLOCK = 64;

export function hmacSha256(key: Uint8Array, message: Uint8Array): Uint8Array {
  const block = new Uint8Array(BLOCK);
  block.set(key.length > BLOCK ? sha256(key) : key);
  const digest = (padding: number, content: Uint8Array) =>
    sha256(Uint8Array.from([...block.map((byte) => byte ^ padding), ...content]));
  return digest(0x5c, digest(0x36, message));
}
