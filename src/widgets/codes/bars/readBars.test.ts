/*
 * Draws bar codes as grey pictures from lists of widths and checks what `readBars` makes of them.
 * `photograph` tilts, blurs, shades and roughens the bars; the first table expects the exact text,
 * the second damages the codes and expects nothing.
 */
import { expect, test } from 'vitest';
import { readBars } from './readBars';

/** How wide the bars and gaps of some codes are, in modules. */
const EAN_13 = '11132111123122222121411113211111123111141312121331123112111';
/**
 * An EAN-13 that starts with 0, which `readBars` leaves out: twelve digits remain.
 */
const UPC_A = '11132111411111432113211321111111212231122221113212312122111';
const EAN_8 = '1111114321132112221111112122141111323211111';
const CODE_128 = '2112141311233113211221321131413112222221221141311132221232213121314212111143112331112';
const CODE_128_DIGITS = '2112323112222221221232211131414212114131111323112331112';
const CODE_39 =
  '1211212111212112111111211112212211111121112112112112211121111112211121111211212121121111212112111121121121211';
const ITF = '11113113131131111133331131131111333131131113311333111113111133311133133111311';

const SIDE = 720;

/** A photo of a code that the light falls on from one side, not quite in focus. `blur` is in modules. */
function photograph(widths: string, degrees: number, { share = 0.7, blur = 0.6, noise = 12, left = 0 } = {}) {
  const modules = [...widths].flatMap((width, index) =>
    new Array<number>(Number(width)).fill((index + 1) % 2),
  );
  const [right, down] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)];
  // In pixels: the 95 modules of `EAN_13` share 0.7 * 720 = 504, about 5.3 each.
  const module = (share * SIDE) / modules.length;
  const data = new Uint8ClampedArray(SIDE * SIDE * 4);
  for (let pixel = 0; pixel < SIDE * SIDE; pixel++) {
    const [x, y] = [(pixel % SIDE) - SIDE / 2 - left, Math.floor(pixel / SIDE) - SIDE / 2];
    const along = (x * right + y * down) / module + modules.length / 2;
    const isBeside = Math.abs(y * right - x * down) > 0.2 * share * SIDE;
    const [from, to] = [along - blur / 2, along + blur / 2];
    // The share of the blur window that bars cover, from 0 to 1; places beyond the code count as
    // paper.
    let ink = 0;
    for (let place = Math.floor(from); place < to && !isBeside; place++) {
      ink += ((modules[place] ?? 0) * (Math.min(to, place + 1) - Math.max(from, place))) / blur;
    }
    // Follows from the pixel's number alone, so that each run sees the same picture.
    const grain = ((pixel * 7919) % 101) / 101 - 0.5;
    // With `left` at 0 the light grows from 0.35 to 0.85 across the picture: paper goes from 77 to
    // 187, ink from 14 to 34.
    data.fill((220 - 180 * ink) * (0.6 + x / SIDE / 2) + noise * grain, 4 * pixel, 4 * pixel + 3);
  }
  return { width: SIDE, height: SIDE, data } as ImageData;
}

test.each([
  ['a loyalty card', '6001234567899', EAN_13, 10, {}],
  ['a card upside down and out of focus', '036000291452', UPC_A, 184, { blur: 1.2 }],
  ['a small code', '60012340', EAN_8, -4, { share: 0.2 }],
  ['a bill on its side', 'BW-2401/17x', CODE_128, 94, {}],
  ['a bill in a dark room', '240117998877', CODE_128_DIGITS, 3, { noise: 80 }],
  ['a card with letters', 'CLUB 4711', CODE_39, -6, {}],
  ['a carton', '16001234567896', ITF, 0, {}],
])('reads %s', (_what, text, widths, degrees, look) => {
  expect(readBars(photograph(widths, degrees, look))).toBe(text);
});

// `left: 150` moves the right end to about 762, beyond the 720 pixels. The wrong check digit is a
// 7 for a 9, and 59 widths of `CODE_39` are six whole signs without a closing star.
test.each([
  ['is cut off', EAN_13, { left: 150 }],
  ['has a wrong check digit', `${EAN_13.slice(0, -7)}1312111`, {}],
  ['has a wrong check sign', `${CODE_128.slice(0, -13)}212222${CODE_128.slice(-7)}`, {}],
  ['has an end in its middle', CODE_39.slice(0, 59), {}],
  ['is a fence', '1'.repeat(61), {}],
])('a code that %s is none', (_case, widths, look) => {
  expect(readBars(photograph(widths, 0, look))).toBeUndefined();
});
