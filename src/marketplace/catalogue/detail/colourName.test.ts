import { expect, test, vi } from 'vitest';
import { colourName } from './colourName';

vi.mock('../../../core/translations/translate', () => ({
  translate: (key: string) => key.replace('MARKETPLACE.COLOURS.', ''),
}));

test.each([
  ['#ff0000', 'RED'],
  ['#e0103a', 'RED'],
  ['#ff6600', 'ORANGE'],
  ['#ffce00', 'YELLOW'],
  ['#2e8b63', 'GREEN'],
  ['#22356b', 'BLUE'],
  ['#5b4aa3', 'PURPLE'],
  ['#ff69b4', 'PINK'],
  ['#1a1a1c', 'BLACK'],
  ['#808080', 'GREY'],
  ['#ffffff', 'WHITE'],
])('%s is %s', (hex, name) => {
  expect(colourName(hex)).toBe(name);
});
