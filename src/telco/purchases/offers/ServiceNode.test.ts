import { expect, test } from 'vitest';
import { fakeBackend } from '../../../testing/fakeBackend';
import { fetchServicesByTag } from './ServiceNode';

const row = (id: number, weight: unknown, state = 'ENABLED') => ({ id, title: `${id}`, state, weight });

test('shows what is on sale, in the operator’s order, and loads a group’s offers for the same number', async () => {
  const { api, calls } = fakeBackend({
    '/services/DATA,PALVO,/tag': [
      row(1, 5),
      row(2, 1),
      row(3, 0, 'DISABLED'),
      row(4, 0, 'enabled'),
      row(5, '3'),
    ],
    '/services': [{ ...row(6, 1), data: 'Price:1 000;text:8\\:00 \\; 9\\:00', action: 'ipp:A__B' }],
  });
  const groups = await fetchServicesByTag(api, 'DATA,PALVO,', '71000002');
  expect(groups.map(({ title }) => title)).toEqual(['2', '5', '1']);
  await groups[0]?.children.load();
  expect(groups[0]?.children.value).toMatchObject([
    { data: { price: '1 000', text: '8:00 ; 9:00' }, ipp: 'A__B' },
  ]);
  expect(calls.map(({ query }) => query)).toEqual([
    { base: false, msisdn: '71000002', ignore: true },
    { parent: '2', msisdn: '71000002' },
  ]);
});

test.each(['..', '.', '', 'A/../B', 'A?x=1#'])(
  'tags from outside can’t lead elsewhere: "%s"',
  async (tags) => {
    const { api, calls } = fakeBackend({});
    await expect(fetchServicesByTag(api, tags)).rejects.toThrow(TypeError);
    for (const { path } of calls) expect(path).toMatch(/^\/services\/[^/?#]+\/tag$/);
  },
);
