// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import type { Layer } from '../../core/navigation/PageStack';
import { createInterpreter, createSubInterpreter, forkAsyncInterpreter } from '../../script';
import { noteWaitCard, takeWaitCard } from './waitCards';

it('is closed by its own script or by a later one, and keeps the page from a "back" that comes too late', async () => {
  const page = createInterpreter();
  const [sender, answer, button] = [page, page, page].map(forkAsyncInterpreter);
  const closed = { result: Promise.resolve() } as Layer;
  noteWaitCard(sender!, closed);
  expect(takeWaitCard(forkAsyncInterpreter(createInterpreter()))).toBeUndefined();
  expect([takeWaitCard(answer!), takeWaitCard(answer!)]).toEqual([closed, undefined]);

  noteWaitCard(sender!, closed);
  await closed.result;
  document.body.click();
  // What no tap has begun shares its variables.
  const other = createSubInterpreter(sender);
  expect([takeWaitCard(button!), takeWaitCard(other)]).toEqual([undefined, closed]);
});
