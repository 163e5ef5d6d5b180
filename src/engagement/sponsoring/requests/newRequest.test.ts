import { expect, test, vi } from 'vitest';
import { openRoute } from '../../../core/navigation/navigation';
import { explainDeadLink } from '../../../widgets/dialogs/explainDeadLink';
import { askForRequestType } from './askForRequestType';
import { newRequest } from './newRequest';

vi.mock('../../../core/navigation/navigation');
vi.mock('../../../widgets/dialogs/explainDeadLink');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../requestTypes', () => ({ fetchRequestTypes: async () => [{}, {}] }));
vi.mock('./askForRequestType');

test.each([
  ['has a page here', 'REACTIVATION', 1, 0],
  ['this release lacks', 'GIFT', 0, 1],
  ['nobody has chosen', undefined, 0, 0],
])('a kind of invitation that %s', async (_case, type, opened, explained) => {
  vi.clearAllMocks();
  vi.mocked(askForRequestType).mockResolvedValue(type);
  await newRequest();
  const calls = [openRoute, explainDeadLink].map((called) => vi.mocked(called).mock.calls.length);
  expect(calls).toEqual([opened, explained]);
});
