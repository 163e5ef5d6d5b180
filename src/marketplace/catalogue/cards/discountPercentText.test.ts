import { expect, test } from 'vitest';
import { discountPercentText } from './discountPercentText';

test.each([
  [7500, 10000, '25'],
  [2, 3, '33.33'],
  [89.5, 100, '10.50'],
  [87.95, 100, '12'],
  [87.001, 100, '13'],
  [100, 100, '0.0'],
  [undefined, 100, '0.0'],
])('%s in place of %s saves %s percent', (promoprice, price, text) => {
  expect(discountPercentText(promoprice, price)).toBe(text);
});
