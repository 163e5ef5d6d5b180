import { expect, test } from 'vitest';
import { parseJson } from './readAnswer';

test.each([
  ['[202612311234567891, 9007199254740991]', ['202612311234567891', 9007199254740991]],
  ['{"at":0.50000000000000000000,"big":1e21}', { at: 0.5, big: 1e21 }],
  [String.raw`{"a \" 1":"n° 202612311234567891, 1"}`, { 'a " 1': 'n° 202612311234567891, 1' }],
  ['202612311234567891 P', undefined],
])('no digit of an id gets lost in %s', (text, value) => {
  expect(parseJson(text)).toEqual(value);
});
