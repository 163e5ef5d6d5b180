import { computed, signal } from '@preact/signals';
import { EventTracker } from '../../backend/EventTracker';
import { fetchServiceKey } from '../../backend/fetchServiceKey';
import { Loaded } from '../../backend/Loaded';
import { reasonOf } from '../../backend/reasonOf';
import { AppConfig } from '../../core/AppConfig';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { inTime } from '../../core/values/inTime';
import { whenTrue } from '../../core/whenTrue';
import type { ChatMessage } from '../../widgets/chat/ChatMessage';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { CareThread, type Said } from './CareThread';

/** How long the line may take to say something. */
const LINE_PATIENCE_MS = 10_000;
const ARRIVAL_PATIENCE_MS = 5000;

interface Sending {
  text: string;
  /** How often the customer had said the same before. */
  saidBefore: number;
}

/** The customer writes, and somebody of Corvane's answers. */
export class CareStore {
  /** Without the customer's id and key there is none: others could read it. */
  readonly thread = new Loaded(() => this.#openThread(), explain);
  /** As the service has told it last. */
  #said = signal<readonly Said[]>([]);
  #sending = signal<readonly Sending[]>([]);
  readonly messages = computed<readonly ChatMessage[]>(() => {
    const underWay = this.#sending.value.filter((message) => !this.#hasArrived(message));
    return [...this.#said.value, ...underWay.map(({ text }) => ({ isOwn: true, text }))].map(drawn);
  });
  #stopFollowing = () => {};
  #isClosed = false;

  constructor(private readonly container: Container) {}

  /** False when the message has not gone. */
  async send(text: string): Promise<boolean> {
    const thread = this.thread.value;
    if (!thread) return false;
    const same = this.#sending.peek().filter((other) => other.text === text && !this.#hasArrived(other));
    const message = { text, saidBefore: this.#timesSaid(text) + same.length };
    this.#sending.value = [...this.#sending.peek(), message];
    try {
      const said = await thread.send(text);
      // The line may have told more by now.
      if (said.length > this.#said.peek().length) this.#said.value = said;
      return true;
    } catch (error) {
      // Perhaps only the answer was lost.
      await inTime(
        whenTrue(() => this.#hasArrived(message)),
        ARRIVAL_PATIENCE_MS,
      );
      if (this.#hasArrived(message)) return true;
      showErrorToast(explain(error));
      return false;
    } finally {
      this.#sending.value = this.#sending.peek().filter((other) => other !== message);
    }
  }

  dispose(): void {
    this.#isClosed = true;
    this.#stopFollowing();
  }

  async #openThread(): Promise<CareThread> {
    const { currentLanguage: language } = this.container.get(SettingsStore);
    const user = await this.#chatUserId();
    const key = await fetchServiceKey(user);
    const thread = new CareThread(this.container.get(AppConfig), { user, key, language });
    this.#stopFollowing();
    if (this.#isClosed) return thread;
    const isOpen = signal(false);
    this.#stopFollowing = thread.follow((said) => {
      this.#said.value = said;
      isOpen.value = true;
      // The line is tried on and on: it may open after the customer has read that it doesn't.
      if (this.thread.problem) this.thread.hold(thread);
    });
    await inTime(
      whenTrue(() => isOpen.value),
      LINE_PATIENCE_MS,
    );
    if (!isOpen.value) throw new Error('The line to customer care doesn’t open');
    return thread;
  }

  async #chatUserId(): Promise<string> {
    const uniqueId = await this.container.get(EventTracker).userUniqueId();
    return `${uniqueId}_${this.container.get(StoreData).ownNumber}`;
  }

  #hasArrived({ text, saidBefore }: Sending): boolean {
    return this.#timesSaid(text) > saidBefore;
  }

  #timesSaid(text: string): number {
    return this.#said.value.filter((said) => said.isOwn && said.text === text).length;
  }
}

function drawn({ isOwn, text }: Said, index: number): ChatMessage {
  return {
    id: index,
    content: text,
    position: isOwn ? 'right' : 'left',
    avatar: isOwn ? undefined : 'dimelo',
  };
}

function explain(error: unknown): string {
  debugLog('Customer care can’t be reached', error);
  return reasonOf(error, '', 'DIMELO.FAILED');
}
