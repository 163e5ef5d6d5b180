import { signal } from '@preact/signals';
import { LoadedPages, type Page } from '../backend/LoadedPages';
import { reasonOf } from '../backend/reasonOf';
import { debugLog } from '../core/debugLog';
import { showErrorToast } from '../widgets/toasts/showErrorToast';
import { whileWaiting } from '../widgets/wait/showPleaseWait';
import { openPushInbox, type PushInbox } from './PushInbox';
import type { PushNotification } from './PushNotification';

/** The customer's messages as the page shows them, and those that are ticked. */
export class NotificationsStore {
  readonly messages = new LoadedPages(
    (page) => this.#fetchPage(page),
    (error) => reasonOf(error, '', 'NOTIFICATIONS.FAILED'),
  );
  /** By id. They stay ticked when the list is loaded anew, even those that it no longer reaches down to. */
  readonly selected = signal<ReadonlyMap<string, PushNotification>>(new Map());
  #inbox: Promise<PushInbox> | undefined;
  #loading: Promise<void> = Promise.resolve();

  load(): Promise<void> {
    this.#loading = this.#loadPages();
    return this.#loading;
  }

  /** When there may be new ones: the customer may be reading far down. What is on its way would be lost if it didn't wait. */
  async loadNews(): Promise<void> {
    await this.#loading;
    if (this.messages.value) await this.messages.loadNews(({ id }) => id);
    else await this.load();
  }

  toggle(message: PushNotification): void {
    const selected = new Map(this.selected.peek());
    if (!selected.delete(message.id)) selected.set(message.id, message);
    this.selected.value = selected;
  }

  get hasStepBack(): boolean {
    return this.selected.value.size > 0;
  }

  /** Takes the ticks away, before "back" leaves the page. */
  goBack(): void {
    this.selected.value = new Map();
  }

  /** The customer has seen it, whatever the network does. */
  async read(message: PushNotification): Promise<void> {
    if (message.isRead) return;
    this.#replace(message, [{ ...message, isRead: true }]);
    try {
      await (await this.#open()).markRead(message);
    } catch (error) {
      debugLog('A message stays unread on the server', error);
    }
  }

  markSelectedRead(): Promise<void> {
    return this.#eachSelected('NOTIFICATIONS.MARK_FAILED', async (inbox, message) => {
      if (!message.isRead) await inbox.markRead(message);
      this.#replace(message, [{ ...message, isRead: true }]);
    });
  }

  deleteSelected(): Promise<void> {
    return this.#eachSelected('NOTIFICATIONS.DELETE_FAILED', async (inbox, message) => {
      await inbox.delete(message);
      this.#replace(message, []);
    });
  }

  /** Those that are done are no longer ticked; the first that fails ends it. */
  async #eachSelected(
    failure: string,
    work: (inbox: PushInbox, message: PushNotification) => Promise<void>,
  ): Promise<void> {
    try {
      await whileWaiting(async () => {
        const inbox = await this.#open();
        for (const message of this.selected.peek().values()) {
          await work(inbox, message);
          this.toggle(message);
        }
      });
    } catch (error) {
      debugLog('Not all messages could be changed', error);
      showErrorToast(reasonOf(error, '', failure));
    }
  }

  #replace({ id }: PushNotification, substitute: readonly PushNotification[]): void {
    const shown = this.messages.value ?? [];
    this.messages.hold(shown.flatMap((message) => (message.id === id ? substitute : message)));
  }

  /** The first two: the second is mostly looked for at once. */
  async #loadPages(): Promise<void> {
    await this.messages.load();
    await this.messages.loadMore();
  }

  async #fetchPage(page: number): Promise<Page<PushNotification>> {
    const last = page ? this.messages.value?.at(-1) : undefined;
    try {
      return await (await this.#open()).fetchPage(last);
    } catch (error) {
      // Its key may have run out: the next attempt asks for another one.
      this.#inbox = undefined;
      throw error;
    }
  }

  #open(): Promise<PushInbox> {
    this.#inbox ??= openPushInbox();
    return this.#inbox;
  }
}
