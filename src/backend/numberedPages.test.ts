import { expect, test } from 'vitest';
import { lateAnswer } from '../testing/lateAnswer';
import { LoadedPages } from './LoadedPages';
import { numberedPages, PAGE_SIZE } from './numberedPages';

test('a page that comes after its list has begun anew takes nothing from the new one', async () => {
  const rows = Array.from({ length: PAGE_SIZE * 2 }, (_, id) => ({ id }));
  const pageOf = (page: number) => rows.slice(page * PAGE_SIZE, (page + 1) * PAGE_SIZE);
  const late = lateAnswer<unknown>();
  const answers = [pageOf(0), late.answer, pageOf(0), pageOf(1)];
  const list = new LoadedPages(
    numberedPages(
      async () => answers.shift(),
      ({ id }) => ({ id }),
    ),
  );
  await list.load();
  const scrolling = list.loadMore();
  await list.load();
  late.send(pageOf(1));
  await scrolling;
  await list.loadMore();
  expect(list.value).toEqual(rows);
});
