import { beforeEach, expect, test, vi } from 'vitest';
import { container } from '../core/Container';
import { AppModule } from '../core/navigation/AppModule';
import { Navigator } from '../core/navigation/Navigator';
import { openOnTap } from './openOnTap';

const show = vi.fn(async (code: string) => `chosen with the ${code}`);
let navigator: Navigator;

beforeEach(() => {
  show.mockClear();
  navigator = new Navigator(new AppModule());
  container.bind(Navigator, () => navigator);
});

test('what a tap has asked for opens over the sheet with the button, and answers', async () => {
  navigator.openLayer(() => 'sheet');
  expect(await openOnTap(async () => 'map', show)).toBe('chosen with the map');
});

test.each([
  ['has closed the sheet with the button', () => navigator.goBack()],
  ['looks at something else by now, such as what the first of two taps has opened', openLayer],
])('nothing opens for a customer who %s', async (_case, goOn) => {
  openLayer();
  openLayer();
  const opened = openOnTap(async () => 'map', show);
  goOn();
  expect(await opened).toBeUndefined();
  expect(show).not.toHaveBeenCalled();
});

function openLayer(): void {
  navigator.openLayer(() => 'sheet');
}
