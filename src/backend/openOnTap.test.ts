import { expect, test, vi } from 'vitest';
import { openOnTap } from './openOnTap';

const isStillThere = vi.fn(() => true);
vi.mock('../core/navigation/navigation', () => ({ rememberPage: () => isStillThere }));

test('what a tap has asked for opens, unless the customer has gone to another page meanwhile', async () => {
  const open = vi.fn(async () => {});
  await openOnTap(async () => 'code', open);
  isStillThere.mockReturnValue(false);
  await openOnTap(async () => 'code', open);
  expect(open).toHaveBeenCalledExactlyOnceWith('code');
});
