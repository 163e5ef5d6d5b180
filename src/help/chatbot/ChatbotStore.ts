import { signal } from '@preact/signals';
import { debugLog } from '../../core/debugLog';
import { Live } from '../../core/Live';
import type { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { readRows, textOf } from '../../core/values/fieldReaders';
import { type ChatMessage, chatMessage, ownMessage } from '../../widgets/chat/ChatMessage';
import type { ChatbotSession } from './ChatbotSession';
import { readBotAnswer } from './readBotAnswer';

/** Published pages may give the assistant another face. */
const botPicture = new Live('botImage', textOf);
const WAITING = '...';

/** A conversation with the assistant. */
export class ChatbotStore {
  readonly messages = signal<readonly ChatMessage[]>([]);
  readonly quickReplies = signal<readonly string[]>([]);
  readonly isLoading = signal(false);
  /** Says that what was said before is missing. */
  readonly apology = signal<ChatMessage | undefined>(undefined);
  /** Questions that the assistant has not answered: its history doesn't have them. */
  readonly #lost = new Set<ChatMessage>();

  constructor(
    private readonly session: ChatbotSession,
    private readonly storeData: StoreData,
  ) {}

  /** What was said before stands above what has been sent meanwhile. Without it the talk begins anew, and the customer knows why. */
  async loadHistory(): Promise<void> {
    this.isLoading.value = true;
    try {
      const earlier = readRows(await this.session.fetchBotMessages(), ({ from, content }) =>
        from === 'BOT' ? this.#botMessage(textOf(content) ?? '') : ownMessage(textOf(content) ?? ''),
      );
      const talk = this.messages.peek().filter((each) => each !== this.apology.peek());
      const heard = talk.filter((each) => !this.#lost.has(each));
      this.messages.value = [...before(heard, earlier), ...talk];
      this.apology.value = undefined;
    } catch (error) {
      debugLog('The earlier conversation can’t be had', error);
      if (this.apology.peek()) return;
      this.apology.value = this.#botMessage(translate('QIRA.NO_HISTORY'));
      this.messages.value = [this.apology.value, ...this.messages.peek()];
    } finally {
      this.isLoading.value = false;
    }
  }

  async send(text: string): Promise<void> {
    const waiting = this.#botMessage(WAITING);
    this.quickReplies.value = [];
    const question = ownMessage(text);
    this.messages.value = [...this.messages.peek(), question, waiting];
    try {
      const { texts, quickReplies } = readBotAnswer(await this.session.sendTextToBot(text));
      this.#replace(
        waiting,
        texts.map((each) => this.#botMessage(each)),
      );
      if (quickReplies.length) this.quickReplies.value = quickReplies;
    } catch (error) {
      debugLog('The assistant doesn’t answer', error);
      this.#lost.add(question);
      this.#replace(waiting, [this.#botMessage(translate('QIRA.ERROR'))]);
    }
  }

  /** Each answer stands beneath its own question, whichever comes first. */
  #replace(waiting: ChatMessage, answer: readonly ChatMessage[]): void {
    this.messages.value = this.messages.peek().flatMap((each) => (each === waiting ? answer : each));
  }

  #botMessage(content: string): ChatMessage {
    const avatar = botPicture.in(this.storeData) ?? 'qira';
    return chatMessage(content, 'left', avatar);
  }
}

/** What was said before this talk. A history that comes late may already hold the talk's first questions. */
function before(talk: readonly ChatMessage[], history: readonly ChatMessage[]): readonly ChatMessage[] {
  const asked = talk.filter(isOwn).map(({ content }) => content);
  const askedEver = history.filter(isOwn);
  for (let count = Math.min(asked.length, askedEver.length); count > 0; count--) {
    const last = askedEver.slice(-count);
    if (last.every(({ content }, index) => content === asked[index])) {
      return history.slice(0, history.indexOf(last[0]!));
    }
  }
  return history;
}

function isOwn({ position }: ChatMessage): boolean {
  return position === 'right';
}
