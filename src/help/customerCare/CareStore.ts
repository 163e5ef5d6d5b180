import { signal } from '@preact/signals';
import { ApiClient } from '../../backend/ApiClient';
import { Loaded } from '../../backend/Loaded';
import { reasonOf } from '../../backend/reasonOf';
import { AppConfig } from '../../core/AppConfig';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import type { ChatMessage } from '../../widgets/chat/ChatMessage';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { CareThread, type Said } from './CareThread';

/** The customer writes, and somebody of Corvane's answers. */
export class CareStore {
  readonly messages = signal<readonly ChatMessage[]>([]);
  /** Without the customer's unique id there is none: others could read it. */
  readonly thread = new Loaded(() => this.#openThread(), explain);
  #stopFollowing = () => {};
  #isClosed = false;

  constructor(private readonly container: Container) {}

  /** False when the message has not gone. */
  async send(text: string): Promise<boolean> {
    const thread = this.thread.value;
    if (!thread) return false;
    const before = this.messages.peek();
    this.messages.value = [...before, drawn({ isOwn: true, text }, before.length)];
    try {
      this.#show(await thread.send(text));
      return true;
    } catch (error) {
      this.messages.value = this.messages.peek().filter(({ id }) => id !== before.length);
      showErrorToast(explain(error));
      return false;
    }
  }

  dispose(): void {
    this.#isClosed = true;
    this.#stopFollowing();
  }

  async #openThread(): Promise<CareThread> {
    const language = this.container.get(SettingsStore).currentLanguage;
    const thread = new CareThread(this.container.get(AppConfig), await this.#chatUserId(), language);
    this.#stopFollowing();
    if (!this.#isClosed) this.#stopFollowing = thread.follow((said) => this.#show(said));
    return thread;
  }

  async #chatUserId(): Promise<string> {
    const storeData = this.container.get(StoreData);
    let uniqueId = textOf(storeData.data.userUniqueId);
    if (!uniqueId) {
      uniqueId = textOf(fieldsOf(await this.container.get(ApiClient).getJson('/userUniqueId')).message);
      if (!uniqueId) throw new Error('The customer has no unique id');
      await storeData.keepForCustomer({ userUniqueId: uniqueId });
    }
    return `${uniqueId}_${storeData.data.msisdn}`;
  }

  #show(said: readonly Said[]): void {
    this.messages.value = said.map(drawn);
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
