// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { followOwnLink } from './followOwnLink';
import { showUnavailable } from './showUnavailable';

// A refused link ends in this dialog, which waits for a tap; unmocked, it would keep the loop
// below from finishing.
vi.mock('./showUnavailable');

it('hands the operator’s links to whatever app takes them, also those without their beginning', async () => {
  const opened: string[] = [];
  // Caught on the prototype, so any anchor that is clicked while a link is followed notes its
  // `href` instead of navigating.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    opened.push(this.getAttribute('href') ?? '');
  });
  for (const link of ['whatsapp://send?phone=1', 'www.facebook.com/corvane', 'tel:100', 'javascript:x()'])
    await followOwnLink(link);
  expect(opened).toEqual(['whatsapp://send?phone=1', 'https://www.facebook.com/corvane', 'tel:100']);
  expect(showUnavailable).toHaveBeenCalledOnce();
});
