import type { Page } from '../backend/LoadedPages';
import { openPushHost } from '../backend/openPushHost';
import { container } from '../core/Container';
import { queryText } from '../core/navigation/address';
import { StoreData } from '../core/StoreData';
import { type Fields, fieldsOf, numberOf, readRows } from '../core/values/fieldReaders';
import { pathSegment } from '../core/values/pathSegment';
import type { PushHost } from '../platform/PushHost';
import {
  type LandingMessage,
  type PushNotification,
  readLanding,
  readNotification,
} from './PushNotification';
import { unreadCount } from './unreadCount';

export interface PushNews {
  notification?: PushNotification;
  /** To be shown over the app. */
  message?: LandingMessage;
}

/** The customer's messages on the push service. Whatever it answers also says how many are unread: the bell shows that. */
export class PushInbox {
  constructor(
    private readonly host: PushHost,
    private readonly tellUnread: (count: number) => void,
  ) {}

  /** The newest ones, or those that are older than the last one shown. */
  async fetchPage(last?: PushNotification): Promise<Page<PushNotification>> {
    const query = queryText({ before: last?.id });
    const { notifications, endReached } = await this.#ask('GET', `inbox/?${query}`);
    return { rows: readRows(notifications, readNotification), isLast: endReached !== false };
  }

  async markRead({ id }: PushNotification): Promise<void> {
    await this.#ask('POST', `inbox/${pathSegment(id)}/read`);
  }

  async delete({ id }: PushNotification): Promise<void> {
    await this.#ask('DELETE', `inbox/${pathSegment(id)}`);
  }

  /** From now on, until the answer is called. At first it is told only how many are unread. */
  listen(onNews: (news: PushNews) => void): () => void {
    return this.host.listen((told) => {
      const news = fieldsOf(told);
      this.#takeUnread(news);
      onNews({
        notification: readNotification(fieldsOf(news.notification)),
        message: readLanding(news.message),
      });
    });
  }

  /** From now on messages also come to where this browser can be reached while the app is closed. */
  async addPhone(address: PushSubscription, language: string): Promise<void> {
    await this.#ask('POST', 'phones', { address, language });
  }

  async #ask(...call: Parameters<PushHost['ask']>): Promise<Fields> {
    const answer = fieldsOf(await this.host.ask(...call));
    this.#takeUnread(answer);
    return answer;
  }

  #takeUnread({ unread }: Fields): void {
    const count = numberOf(unread);
    if (count !== undefined) this.tellUnread(count);
  }
}

export async function openPushInbox(): Promise<PushInbox> {
  const storeData = container.get(StoreData);
  const { endedLines } = storeData;
  return new PushInbox(await openPushHost(), (count) => {
    // An answer may come when the next customer has signed in.
    if (endedLines === storeData.endedLines) unreadCount.set(storeData, count);
  });
}
