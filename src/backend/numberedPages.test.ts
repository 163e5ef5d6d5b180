import { expect, test } from 'vitest';
import { lateAnswer } from '../testing/lateAnswer';
import { LoadedPages } from './LoadedPages';
import { numberedPages, PAGE_SIZE } from './numberedPages';

const rows = Array.from({ length: PAGE_SIZE * 2 }, (_, id) => ({ id }));
const [first, second] = [rows.slice(0, PAGE_SIZE), rows.slice(PAGE_SIZE)];

test.each([
  ['brings the same', first],
  ['fails', new Error('offline')],
])(
  'a page that comes too late is asked for again, also when the new start of its list %s',
  async (_case, anew) => {
    const late = lateAnswer<unknown>();
    const answers = [first, late.answer, anew, second];
    const fetchPage = async () => {
      const answer = await answers.shift();
      if (answer instanceof Error) throw answer;
      return answer;
    };
    const list = new LoadedPages(numberedPages(fetchPage, ({ id }) => ({ id })));
    await list.load();
    const scrolling = list.loadMore();
    await list.load();
    late.send(second);
    await scrolling;
    await list.loadMore();
    expect(list.value).toEqual(rows);
  },
);
