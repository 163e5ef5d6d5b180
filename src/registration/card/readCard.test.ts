import { expect, it, vi } from 'vitest';
import { cardOf } from './readCard';
import { ALPHABET, FORMATS } from './zone/documentFormats';
import type { GreyPicture } from './zone/GreyPicture';
import { letterShapes, SHAPE } from './zone/letterShapes';
import { readZone } from './zone/readZone';

/** Reading takes all that a processor gives, and a busy machine gives little. */
vi.setConfig({ testTimeout: 120_000 });

const CARD = [
  'IDBWA4119274051<<<<<<<<<<<<<<<',
  '9405170F3102282BWA<<<<<<<<<<<6',
  'KGOSI<<NALEDI<ANN<<<<<<<<<<<<<',
];
const PASSPORT = [
  'P<ZWEVAN<DER<BERG<<JOHN<<<<<<<<<<<<<<<<<<<<<',
  'BN45127803ZWE7002014M28081524630527419<<<<12',
];

/** A photo of a document that holds nothing but its zone, on a table that the light falls on from one side. */
function photograph(lines: readonly string[], degrees: number): GreyPicture {
  const [width, height, size] = [1100, 1100, lines.length === 2 ? 1.6 : 2];
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)];
  const pixels = new Uint8Array(width * height);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const [right, down] = [x - width / 2, y - height / 2];
      const ink = inkAt(lines, (right * cos + down * sin) / size, (down * cos - right * sin) / size);
      pixels[y * width + x] = 120 + x / 20 + ((x * y) % 7) - ink * 500;
    }
  }
  return { pixels, width, height };
}

/** In pixels of the letters' shapes, from the middle of the zone. */
function inkAt(lines: readonly string[], x: number, y: number): number {
  const spacing = SHAPE.height * 1.5;
  const [column, line] = [x + (lines[0]!.length * SHAPE.width) / 2, y + (lines.length * spacing) / 2];
  const letter = lines[Math.floor(line / spacing)]?.[Math.floor(column / SHAPE.width)];
  const row = Math.floor(line % spacing);
  if (!letter || line < 0 || column < 0 || row >= SHAPE.height) return 0;
  const shape = letterShapes[ALPHABET.indexOf(letter)]!;
  return Math.max(0, shape[row * SHAPE.width + Math.floor(column % SHAPE.width)]! - Math.min(...shape));
}

it.each([
  ['a card', CARD, 4],
  ['a card on its head', CARD, 176],
  ['a passport on its side', PASSPORT, 92],
])('reads %s', (_what, lines, degrees) => {
  expect(readZone(photograph(lines, degrees))?.lines).toEqual(lines);
});

it.each([
  [
    CARD,
    {
      lastName: 'KGOSI',
      firstName: 'NALEDI ANN',
      gender: 'female',
      nationality: 'BW',
      idnumber: '411927405',
      dateOfbirth: '17/05/1994',
      idExpiryDate: '28/02/2031',
    },
  ],
  [
    PASSPORT,
    { lastName: 'VAN DER BERG', nationality: 'ZW', idnumber: '4630527419', idExpiryDate: '15/08/2028' },
  ],
  [
    [
      CARD[0]!.replace('411927405', 'AB<123456'),
      '<<<<<<0<3102282D<<<<<<<<<<<<<6',
      'SUKARNO<<<<<<<<<<<<<<<<<<<<<<<',
    ],
    {
      lastName: 'SUKARNO',
      firstName: '',
      gender: '',
      nationality: 'DE',
      idnumber: 'AB123456',
      dateOfbirth: '',
    },
  ],
])('takes the form’s words from %j', (lines, card) => {
  const format = FORMATS.find(({ lineLength }) => lineLength === lines[0]!.length)!;
  const zone = { lines, format, hasClearNames: true };
  expect(cardOf(zone, new Date(2026, 0, 1))).toMatchObject(card);
});

it('reads nothing where a check digit is wrong, or where there is no document', () => {
  const forged = [CARD[0]!, CARD[1]!.replace('940517', '990517'), CARD[2]!];
  expect(readZone(photograph(forged, 0))).toBeUndefined();
  expect(
    readZone(photograph(['DEAR<FRIEND<<YOU<ARE<INVITED', 'TO<MY<BIRTHDAY<ON<SATURDAY<<<'], 0)),
  ).toBeUndefined();
});
