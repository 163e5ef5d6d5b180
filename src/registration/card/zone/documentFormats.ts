/** Some places of the zone: those of one line, from one up to another. */
export type Stretch = readonly [line: number, from: number, to: number];

/** How the machine-readable zone of a kind of document is laid out, everywhere in the world. */
export interface DocumentFormat {
  lineLength: number;
  /** What may stand at each place; the signs are those of `SIGNS`. */
  lines: readonly string[];
  /** Each check runs over some places, of which the last holds its digit. */
  checks: readonly (readonly Stretch[])[];
  fields: Readonly<
    Record<'names' | 'number' | 'personalNumber' | 'nationality' | 'birth' | 'sex' | 'expiry', Stretch>
  >;
}

export const ALPHABET = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ<';

export const SIGNS: Readonly<Record<string, string>> = {
  d: '0123456789',
  l: 'ABCDEFGHIJKLMNOPQRSTUVWXYZ<',
  s: 'MFX<',
  e: '0123456789<',
  x: ALPHABET,
};

const CARD: DocumentFormat = {
  lineLength: 30,
  lines: ['lllllxxxxxxxxxexxxxxxxxxxxxxxx', 'dddddddsdddddddlllxxxxxxxxxxxd', 'l'.repeat(30)],
  checks: [
    [[0, 5, 15]],
    [[1, 0, 7]],
    [[1, 8, 15]],
    [
      [0, 5, 30],
      [1, 0, 7],
      [1, 8, 15],
      [1, 18, 30],
    ],
  ],
  fields: {
    names: [2, 0, 30],
    number: [0, 5, 14],
    personalNumber: [0, 15, 30],
    nationality: [1, 15, 18],
    birth: [1, 0, 6],
    sex: [1, 7, 8],
    expiry: [1, 8, 14],
  },
};

const PASSPORT: DocumentFormat = {
  lineLength: 44,
  lines: ['l'.repeat(44), 'xxxxxxxxxdllldddddddsdddddddxxxxxxxxxxxxxxed'],
  checks: [
    [[1, 0, 10]],
    [[1, 13, 20]],
    [[1, 21, 28]],
    [[1, 28, 43]],
    [
      [1, 0, 10],
      [1, 13, 20],
      [1, 21, 44],
    ],
  ],
  fields: {
    names: [0, 5, 44],
    number: [1, 0, 9],
    personalNumber: [1, 28, 42],
    nationality: [1, 10, 13],
    birth: [1, 13, 19],
    sex: [1, 20, 21],
    expiry: [1, 21, 27],
  },
};

export const FORMATS = [CARD, PASSPORT];
