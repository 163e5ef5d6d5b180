import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { configValue } from '../../../backend/configValue';
import { inTime } from '../../../core/values/inTime';
import type { Road } from './checkReceiver';
import { type FundsQuestion, fundsChoices, offeredAnswer, refreshFundsChoices } from './fundsChoices';

/** Why the money is sent and where it comes from: what is asked depends on the operator and on the road. */
export class TransferQuestions {
  readonly answers = {
    SOURCE_OF_FUNDS: signal<string | undefined>(undefined),
    PURPOSE_OF_FUNDS: signal<string | undefined>(undefined),
    IRT_REASONS: signal<string | undefined>(undefined),
  } satisfies Record<FundsQuestion, unknown>;

  /** Until then nothing may be asked: a question would vanish again, and move what stands beneath it. */
  readonly areKnown = computed(
    () => this.#isLoaded.value || configValue('DISPLAY_ZMY_P2P_REASON', 'boolean') !== undefined,
  );
  readonly #isLoaded = signal(false);

  readonly asked = computed<readonly FundsQuestion[]>(() => {
    const isReasonAsked =
      this.#isInternational.value || configValue('DISPLAY_ZMY_P2P_REASON', 'boolean', true);
    const questions: FundsQuestion[] = ['IRT_REASONS', 'SOURCE_OF_FUNDS', 'PURPOSE_OF_FUNDS'];
    return questions.filter(
      (question) => fundsChoices(question).length > 0 && (question !== 'IRT_REASONS' || isReasonAsked),
    );
  });

  /** Both questions about the funds are for every transfer; a reason alone will do for one that goes abroad. */
  readonly required = computed<readonly FundsQuestion[]>(() => {
    const funds = this.asked.value.filter((question) => question !== 'IRT_REASONS');
    if (funds.length === 2) return funds;
    if (!this.#isInternational.value) return [];
    return this.asked.value.includes('IRT_REASONS') ? ['IRT_REASONS'] : funds;
  });

  readonly areAnswered = computed(
    () => this.areKnown.value && this.required.value.every((question) => this.#answerTo(question)),
  );

  readonly #isInternational = computed(() => this.road.value === 'abroad');

  constructor(private readonly road: ReadonlySignal<Road | undefined>) {}

  /** What was known before holds when the newest takes long. */
  async load(): Promise<void> {
    await inTime(refreshFundsChoices());
    this.#isLoaded.value = true;
  }

  /** As the back end keeps it with the transfer. */
  get transferReason(): string {
    const { asked } = this;
    if (asked.value.includes('SOURCE_OF_FUNDS') && asked.value.includes('PURPOSE_OF_FUNDS')) {
      return `SOURCE:${this.#answerTo('SOURCE_OF_FUNDS')};PURPOSE:${this.#answerTo('PURPOSE_OF_FUNDS')}`;
    }
    return (asked.value.includes('IRT_REASONS') && this.#answerTo('IRT_REASONS')) || '';
  }

  #answerTo(question: FundsQuestion): string | undefined {
    return offeredAnswer(question, this.answers[question].value);
  }
}
