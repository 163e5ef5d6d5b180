import { expect, it } from 'vitest';
import type { Navigator } from '../../core/navigation/Navigator';
import type { StackEntry } from '../../core/navigation/PageStack';
import { Ground } from './Ground';
import { PaymentTurn } from './PaymentTurn';

it('a payment waits for those of other pages, and while it is sent for that of the page beneath its own', () => {
  const [page, sheet, sheetOnTop, other] = [{}, {}, {}, {}].map((handle) => {
    const ground = new Ground({} as Navigator, { handle } as StackEntry);
    return { handle, ground, turn: new PaymentTurn(ground) };
  });
  page!.ground.cover(sheet!.handle);
  sheet!.ground.cover(sheetOnTop!.handle);
  page!.turn.take('sign');
  expect(new PaymentTurn(page!.ground).earlier).toBe(page!.turn);
  expect(sheet!.turn.earlier).toBeUndefined();
  expect([page, sheet, sheetOnTop, other].map((each) => each!.turn.mayBegin)).toEqual([
    true,
    true,
    true,
    false,
  ]);
  page!.turn.take('send');
  expect(sheet!.turn.earlier).toBe(page!.turn);
  page!.turn.take('answer');
  expect(sheet!.turn.earlier).toBeUndefined();
  page!.turn.take('end');
  expect(other!.turn.mayBegin).toBe(true);
});
