import { beforeEach, expect, it, vi } from 'vitest';
import { CardCheck } from './CardCheck';

const read = vi.fn();
vi.mock('./CardReader', () => ({ CardReader: { load: async () => ({ read, close: () => {} }) } }));
vi.mock('./scanCard', () => ({ scanCard: async () => ({ lastName: 'KGOSI' }) }));

const photo = new Blob();

beforeEach(() => void read.mockReset());

it('asks for a clearer photo once, and then takes what comes', async () => {
  const card = new CardCheck();
  await card.reader.start();
  card.examine(photo);
  expect(await card.isClear()).toBe(false);
  expect(await card.isClear()).toBe(false);
  card.examine(photo);
  expect(await card.isClear()).toBe(true);
});

it.each([
  ['one of its sides was read', [undefined, { lastName: 'KGOSI' }], async () => {}],
  ['the scanner has read it', [undefined, undefined], (card: CardCheck) => card.scan()],
  ['the reader breaks', [new Error('No canvas'), undefined], async () => {}],
])('is content when %s', async (_when, answers, before) => {
  for (const answer of answers) {
    read.mockImplementationOnce(async () => {
      if (answer instanceof Error) throw answer;
      return answer;
    });
  }
  const card = new CardCheck();
  await card.reader.start();
  await before(card);
  for (const _side of answers) card.examine(photo);
  expect(await card.isClear()).toBe(true);
});

it('has not read the next card with the last one', async () => {
  const card = new CardCheck();
  await card.reader.start();
  read.mockResolvedValueOnce({ lastName: 'KGOSI' });
  card.examine(photo);
  card.startAnew();
  expect(await card.isClear()).toBe(false);
});

it('holds nobody up without a reader', async () => {
  const card = new CardCheck();
  card.examine(photo);
  expect(await card.isClear()).toBe(true);
});
