import { effect } from '@preact/signals';
import type { Navigator } from '../core/navigation/Navigator';
import { isPaymentUnderWay } from '../core/paymentUnderWay';

type Question = () => Promise<unknown>;

/**
 * What nobody has asked for may open only over home, with nothing else on it: laid over anything else, its yes would
 * come to lie exactly where the customer was about to tap. Until then a question waits.
 */
export class HomeQuestions {
  #waiting: Question[] = [];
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

  ask(question: Question): void {
    this.#waiting.push(question);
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
    const question = this.#waiting.shift();
    if (!question) return;
    this.#isAsking = true;
    try {
      await question();
    } finally {
      this.#isAsking = false;
    }
    await this.#askNext();
  }

  get #isHomeFree(): boolean {
    return this.navigator.entries.peek().at(-1)?.id === this.home;
  }
}
