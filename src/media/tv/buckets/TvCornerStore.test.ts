import { expect, it } from 'vitest';
import { Container } from '../../../core/Container';
import { fakeBackend } from '../../../testing/fakeBackend';
import { lateAnswer } from '../../../testing/lateAnswer';
import { StreamingRepository } from '../StreamingRepository';
import { TvCornerStore } from './TvCornerStore';

it('shows the buckets of the chosen category, whichever answer comes last', async () => {
  const sport = lateAnswer<unknown>();
  const answers: Record<string, unknown> = {
    DISCOVERED: [{ id: 1, name: 'Corvane TV' }],
    10: sport.answer,
    20: new Error('offline'),
  };
  const { api } = fakeBackend({
    '/e-streaming/categories': [
      { id: 7, name: 'Films', code: 20 },
      { id: 8, name: 'Sport', code: '10' },
      { id: 9, name: 'Early', code: '-1' },
    ],
    '/e-streaming/get-buckets-by-keyword': async ({ query }: { query: { keyword: string } }) => {
      const answer = await answers[query.keyword];
      if (answer instanceof Error) throw answer;
      return answer;
    },
  });
  const container = new Container();
  container.bind(StreamingRepository, () => new StreamingRepository(api));
  const store = new TvCornerStore(container);
  await store.start();
  expect(store.categories.value.map(({ keyword }) => keyword)).toEqual(['-1', 'DISCOVERED', '10', '20']);
  expect(store.shown.value.keyword).toBe('DISCOVERED');

  const early = store.select('10');
  await store.select('20');
  sport.send([{ id: 2, name: 'League' }]);
  await early;
  const { keyword, buckets } = store.shown.value;
  expect(buckets.problem).toBeTruthy();
  expect([keyword, buckets.value]).toEqual(['20', undefined]);
});
