// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { drawScreen } from '../testing/drawScreen';

test.each([
  [{ type: 'IonIcon', data: 'star' }, false],
  [{ type: 'Icon', data: 'star' }, false],
  [{ type: 'Divider' }, true],
])('%j', async (child, isWide) => {
  const screen = await drawScreen({ type: 'Container', child });
  expect(screen.find('div').className.includes('wide')).toBe(isWide);
});
