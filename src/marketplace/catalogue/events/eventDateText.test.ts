import { expect, test, vi } from 'vitest';
import { eventDateText } from './eventDateText';

const locale = vi.hoisted(() => ({ tag: 'fr_BW' }));
vi.mock('../../../core/translations/translate', () => ({ translate: String }));
vi.mock('../../../widgets/format/currentLocaleTag', () => ({ currentLocaleTag: () => locale.tag }));

test.each([
  ['fr_BW', '2026-03-14T19:00:00.000+0000', 'Samedi 14 mars 2026 AT 19:00'],
  ['fr_BW', '2026-03-14T19:00:00.000-0800', 'Samedi 14 mars 2026 AT 19:00'],
  ['en_BW', '2026-03-14T19:30:00.000Z', 'Saturday 14 March 2026 AT 19:30'],
  ['fr_BW', 'null', 'MARKETPLACE.SHORTLY'],
  ['fr_BW', undefined, 'MARKETPLACE.SHORTLY'],
])('%s: %s', (tag, date, text) => {
  locale.tag = tag;
  expect(eventDateText(date).replace('\u00a0', ' ')).toBe(text);
});
