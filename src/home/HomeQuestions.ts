import { effect } from '@preact/signals';
import type { Navigator } from '../core/navigation/Navigator';
import { isPaymentUnderWay } from '../core/paymentUnderWay';

type Question = () => Promise<unknown>;

/**
 * What nobody has asked for may open only over home, with nothing else on it: laid over anything else, its yes would
 * come to lie exactly where the customer was about to tap. Until then a question waits.
 */
export class HomeQuestions {
  /** By what they are about. The first may be being asked. */
  #open = new Map<unknown, Question>();
  #isAsking = false;
  readonly dispose: () => void;

  constructor(
    private readonly navigator: Navigator,
    /** Home's own entry on the stack. */
    private readonly home: number,
  ) {
    this.dispose = effect(() => {
      navigator.entries.value;
      isPaymentUnderWay.value;
      queueMicrotask(() => void this.#askNext());
    });
  }

  /** What is open already is not asked a second time: home looks for news at each visit. */
  ask(question: Question, subject: unknown = question): void {
    if (!this.#open.has(subject)) this.#open.set(subject, question);
    void this.#askNext();
  }

  /**
   * For one that first has to look something up, or to fetch its code. While it does, the customer may leave home, and
   * other questions don't wait for it. It may find that there is nothing to ask.
   */
  async prepare(find: () => Promise<Question | undefined>): Promise<void> {
    const question = await find();
    if (question) this.ask(question);
  }

  async #askNext(): Promise<void> {
    if (this.#isAsking || isPaymentUnderWay.peek() || !this.#isHomeFree) return;
    const [next] = this.#open;
    if (!next) return;
    const [subject, question] = next;
    this.#isAsking = true;
    try {
      await question();
    } finally {
      this.#open.delete(subject);
      this.#isAsking = false;
    }
    await this.#askNext();
  }

  get #isHomeFree(): boolean {
    return this.navigator.entries.peek().at(-1)?.id === this.home;
  }
}
