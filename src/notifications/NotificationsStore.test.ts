import { expect, it, vi } from 'vitest';
import { NotificationsStore } from './NotificationsStore';
import type { PushInbox } from './PushInbox';
import type { PushNotification } from './PushNotification';

const { fetchPage } = vi.hoisted(() => ({ fetchPage: vi.fn<PushInbox['fetchPage']>() }));
vi.mock('./PushInbox', () => ({ openPushInbox: async () => ({ fetchPage }) }));

const messageOf = (id: number) => ({ id: String(id) }) as PushNotification;

it('loses no page on a slow network when a message comes while the inbox opens', async () => {
  const inbox = Array.from({ length: 27 }, (_, place) => messageOf(27 - place));
  const store = new NotificationsStore();
  let arrival: Promise<void> | undefined;
  fetchPage.mockImplementation(async (last) => {
    const older = inbox.filter(({ id }) => !last || Number(id) < Number(last.id));
    if (!arrival) {
      inbox.unshift(messageOf(28));
      arrival = store.loadNews();
    }
    return { rows: older.slice(0, 20), isLast: older.length <= 20 };
  });
  await store.loadNews();
  await arrival;
  expect(fetchPage.mock.calls.map(([last]) => last?.id)).toEqual([undefined, '8', undefined]);
  expect(store.messages.value).toEqual(inbox);
});
