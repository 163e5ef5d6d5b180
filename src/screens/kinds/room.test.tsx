// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { drawScreen } from '../testing/drawScreen';

const icon = { type: 'IonIcon', data: 'star' };
const line = { type: 'Divider' };

test.each([
  [icon, false],
  [{ ...icon, type: 'Icon' }, false],
  [line, true],
  [{ type: 'Padding', child: icon }, false],
  [{ type: 'Column', children: [icon, line] }, true],
  [{ type: 'Row', children: [icon] }, true],
  [{ type: 'Row', children: [icon], mainAxisSize: 'min' }, false],
  [{ type: 'SizedBox', width: 40, child: line }, false],
  [{ type: 'Container', child: icon }, false],
  [{ type: 'Container' }, true],
  [{ type: 'Stack', children: [icon] }, false],
  [{ type: 'Stack', children: [{ type: 'Positioned', child: icon }] }, true],
  [{ type: 'AspectRatio', aspectRatio: 2, child: icon }, true],
])('a box around %j takes all the width: %s', async (child, isWide) => {
  const screen = await drawScreen({ type: 'Container', child });
  expect(screen.find('div').className.includes('wide')).toBe(isWide);
});
