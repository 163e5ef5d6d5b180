/*
 * Paints QR codes as pixels and passes them to the reader through a stubbed canvas, so the real
 * decoder meets text in both encodings.
 */
import encodeQr from 'qr';
import { afterEach, expect, test, vi } from 'vitest';
import { loadQrReader } from './loadQrReader';

/** QR codes are read all the same. */
vi.mock('../../platform/loadBarCodeReader', () => ({ loadBarCodeReader: () => new Promise(() => {}) }));

const DOT = 4;

afterEach(() => void vi.unstubAllGlobals());

function pictureOf(text: string, encoding: BufferEncoding) {
  const textEncoder = (it: string) => new Uint8Array(Buffer.from(it, encoding));
  const rows = encodeQr(text, 'raw', { border: 4, encoding: 'byte', textEncoder });
  const width = rows.length * DOT;
  const data = new Uint8ClampedArray(width * width * 4).fill(255);
  for (let place = 0; place < width * width; place++) {
    // At 4 pixels a square, pixel column 9 falls into square 2.
    const isDark = rows[Math.floor(place / width / DOT)]?.[Math.floor((place % width) / DOT)];
    // Darkens red, green and blue; the fourth byte, opacity, stays 255.
    if (isDark) data.fill(0, place * 4, place * 4 + 3);
  }
  return { width, height: width, data };
}

test.each<BufferEncoding>(['utf8', 'latin1'])('a code in %s keeps its letters', async (encoding) => {
  // What is drawn is ignored: the pixels come from here, and the video element lends only its
  // size.
  const pen = { drawImage: () => {}, getImageData: () => pictureOf('Épicerie Thérèse', encoding) };
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => pen }) });
  const read = await loadQrReader();
  expect(await read({ videoWidth: 720, videoHeight: 720 } as HTMLVideoElement)).toEqual({
    text: 'Épicerie Thérèse',
    hasBars: false,
  });
});
