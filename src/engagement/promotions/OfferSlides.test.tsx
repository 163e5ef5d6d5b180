// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, it } from 'vitest';
import { readPromotedItem } from '../ads/readPromotedItem';
import { OfferSlides } from './OfferSlides';

it.each([
  ['shows pictures only', [{ media: 'a.jpg' }, { type: 'Video', media: 'b.mp4' }, { type: 'image' }], 1],
  ['takes no room without any', [{ type: 'video', media: 'b.mp4' }, {}], 0],
])('%s', (_what, rows, pictures) => {
  act(() => render(<OfferSlides offers={rows.map(readPromotedItem)} />, document.body));
  expect(document.querySelectorAll('section').length).toBe(pictures);
  expect(document.querySelectorAll('section button').length).toBe(pictures);
});
