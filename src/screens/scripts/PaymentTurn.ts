import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import type { Ground } from './Ground';

/** How far a script has come with the customer's PIN. */
type Stage = 'free' | 'signing' | 'sending' | 'answered';
type Step = 'sign' | 'send' | 'answer' | 'end';

/** Which stage follows which; where none is named, all stays as it is. */
const NEXT: Readonly<Record<Step, Readonly<Partial<Record<Stage, Stage>>>>> = {
  sign: { free: 'signing' },
  send: { free: 'sending', signing: 'sending', answered: 'sending' },
  answer: { sending: 'answered' },
  // What is on its way can't be ended.
  end: { signing: 'free', answered: 'free' },
};

/** Those that other payments wait for: all of one page. */
const underWay = new Set<PaymentTurn>();

/** From the PIN pad on, other payments wait until the customer knows what has become of a script's. */
export class PaymentTurn {
  stage: Stage = 'free';

  /** `ground` is where its script runs. */
  constructor(private readonly ground?: Ground) {}

  /** False while a payment from elsewhere is under way. */
  get mayBegin(): boolean {
    return (
      !isPaymentUnderWay.peek() || [...underWay].some(({ ground }) => ground?.page === this.ground?.page)
    );
  }

  /** What an earlier tap has begun. A sheet may ask for the PIN over a page that has looked something up with it. */
  get earlier(): PaymentTurn | undefined {
    if (!this.ground || this.stage !== 'free') return undefined;
    return [...underWay].find(({ ground, stage }) => ground === this.ground || stage === 'sending');
  }

  /** False where that changes nothing. */
  take(step: Step): boolean {
    const stage = NEXT[step][this.stage];
    if (!stage) return false;
    this.stage = stage;
    if (stage === 'free') underWay.delete(this);
    else underWay.add(this);
    isPaymentUnderWay.value = underWay.size > 0;
    return true;
  }
}
