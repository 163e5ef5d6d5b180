// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { drawScreen } from '../testing/drawScreen';

const icon = { type: 'IonIcon', data: 'star' };
const line = { type: 'Divider' };
const column = { type: 'Column', children: [icon, line] };

test.each([
  [icon, []],
  [{ ...icon, type: 'Icon' }, []],
  [line, ['wide']],
  [{ type: 'Padding', child: icon }, []],
  [column, ['wide', 'high']],
  [{ ...column, mainAxisSize: 'min' }, ['wide']],
  [{ type: 'SingleChildScrollView', child: column }, ['wide']],
  [{ type: 'Row', children: [icon] }, ['wide']],
  [{ type: 'Row', children: [icon], mainAxisSize: 'min' }, []],
  [{ type: 'Row', children: [column], mainAxisSize: 'min' }, ['high']],
  [{ type: 'SizedBox', width: 40, child: column }, ['high']],
  [{ type: 'SizedBox', height: 40, child: column }, ['wide']],
  [{ type: 'Container', child: icon }, []],
  [{ type: 'Container' }, ['wide', 'high']],
  [{ type: 'Container', size: { height: '50%' } }, ['wide']],
  [{ type: 'Stack', children: [icon] }, []],
  [{ type: 'Stack', children: [{ type: 'Positioned', child: icon }] }, ['wide']],
  [{ type: 'AspectRatio', aspectRatio: 2, child: icon }, ['wide']],
])('a box around %j takes all the room there is, where it is: %j', async (child, room) => {
  const screen = await drawScreen({ type: 'Container', child });
  const looks = screen.find('div').className;
  expect(['wide', 'high'].filter((look) => looks.includes(look))).toEqual(room);
});
