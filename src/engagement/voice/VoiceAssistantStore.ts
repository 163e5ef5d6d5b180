import { signal } from '@preact/signals';
import { reasonOf } from '../../backend/reasonOf';
import { MiniServices } from '../../catalogue/MiniServices';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import type { Service } from '../../catalogue/services/Service';
import { listedServices } from '../../catalogue/services/serviceLists';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Navigator } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { SettingsStore } from '../../core/SettingsStore';
import { checkInternet } from '../../platform/checkInternet';
import { type Listening, listenToSpeech } from '../../platform/listenToSpeech';
import { speak, stopSpeaking } from '../../platform/speak';
import { type ChatMessage, chatMessage, ownMessage } from '../../widgets/chat/ChatMessage';
import { rankServices } from '../search/rankServices';
import type { IntentAnswer } from './IntentAnswer';
import { intentAddress } from './intentAddress';
import { UnderstandingClient } from './UnderstandingClient';

const LISTENS_MS = 30_000;

/** A customer says or writes what they want, and the assistant opens it, asks back or proposes services. */
export class VoiceAssistantStore {
  readonly messages = signal<readonly ChatMessage[]>([]);
  readonly proposals = signal<readonly Service[]>([]);
  readonly activity = signal<'listening' | 'thinking' | undefined>(undefined);
  /** What has been understood so far of what is being said. */
  readonly heard = signal('');
  /** What the customer is writing. */
  readonly draft = signal('');
  /** How long the customer has been waiting. */
  readonly seconds = signal(0);
  /** The browser has ears, and may use them. */
  readonly canListen = signal(true);
  #listening: Listening | undefined;
  #limit: ReturnType<typeof setTimeout> | undefined;
  #clock: ReturnType<typeof setInterval> | undefined;
  #isOver = false;

  constructor(
    private readonly container: Container,
    private readonly close: () => void,
  ) {}

  /** Speech is understood by the browser's maker: without a connection the customer writes, and may have done so by now. */
  async start(): Promise<void> {
    if ((await checkInternet()) && !this.#isOver && !this.messages.peek().length) this.listen();
  }

  listen(): void {
    this.heard.value = '';
    this.#listening = listenToSpeech(this.#language, {
      onStart: () => {
        // The browser takes its time, and whoever has begun to write goes on writing.
        if (this.draft.peek() || this.activity.peek()) return this.#listening?.cancel();
        this.activity.value = 'listening';
        this.#limit = setTimeout(() => this.stopListening(), LISTENS_MS);
      },
      onWords: (words) => {
        this.heard.value = words;
      },
      onEnd: (words, isRefused) => {
        clearTimeout(this.#limit);
        if (this.activity.peek() === 'listening') this.activity.value = undefined;
        this.canListen.value = !isRefused;
        if (words) void this.ask(words);
      },
    });
    this.canListen.value = this.#listening !== undefined;
  }

  stopListening(): void {
    this.#listening?.finish();
  }

  async ask(text: string): Promise<void> {
    this.proposals.value = [];
    this.messages.value = [...this.messages.peek(), ownMessage(text)];
    const answer = await this.#understand(text);
    if (answer) await this.#follow(answer, text);
  }

  async open(service: Service): Promise<void> {
    this.close();
    await this.container.get(ServiceCatalogue).open(service);
  }

  /** A request that is on its way may still open its page. */
  dispose(): void {
    this.#isOver = true;
    this.#listening?.cancel();
    clearTimeout(this.#limit);
    clearInterval(this.#clock);
    stopSpeaking();
  }

  /** Nothing when there is no answer: the customer hears what to do about it. */
  async #understand(text: string): Promise<IntentAnswer | undefined> {
    this.activity.value = 'thinking';
    this.seconds.value = 0;
    this.#clock = setInterval(() => {
      this.seconds.value += 1;
    }, 1000);
    try {
      return await this.container.get(UnderstandingClient).askUnderstandingService(text);
    } catch (error) {
      debugLog('The assistant has not understood', error);
      if (!this.#isOver) this.#say(reasonOf(error, '', 'YONDOCB.NOT_UNDERSTOOD'));
      return undefined;
    } finally {
      clearInterval(this.#clock);
      this.activity.value = undefined;
    }
  }

  async #follow(answer: IntentAnswer, text: string): Promise<void> {
    const { name, slot, slots, answer: reply } = answer;
    const isQuestion = slot !== undefined && reply !== undefined;
    const address = isQuestion ? undefined : intentAddress(answer);
    if (address) await this.#openPage(address, slots);
    else if (this.#isOver) return;
    else if (reply && (isQuestion || name !== 'search')) this.#say(reply);
    else this.proposals.value = rankServices(this.#services, slots.page?.valueText || text);
  }

  async #openPage(address: string, slots: IntentAnswer['slots']): Promise<void> {
    this.close();
    // The customer may have begun something else meanwhile, such as a payment.
    if (!this.container.get(Navigator).isHeld) await openRoute(address, { arguments: slots });
  }

  #say(text: string): void {
    this.messages.value = [...this.messages.peek(), chatMessage(text, 'left', 'qira')];
    speak(text, this.#language);
  }

  get #language(): string {
    return this.container.get(SettingsStore).currentLanguage;
  }

  get #services(): readonly Service[] {
    const miniServices = this.container.get(MiniServices).all.map((service) => ({
      ...service,
      eventKey: `yondocb_${service.label?.toLowerCase().replace(/\s/g, '')}`,
    }));
    return [...this.container.get(ServiceCatalogue).forCustomer(listedServices), ...miniServices];
  }
}
