import { ApiClient } from '../../backend/ApiClient';
import type { ApiError } from '../../backend/ApiError';
import { NoAnswer, OWN_NO, Refusal } from '../../backend/failures';
import { isToldByApp } from '../../backend/isToldByApp';
import { isWrongPin } from '../../backend/isWrongPin';
import { reasonOf } from '../../backend/reasonOf';
import { type Outcome, outcomeOf } from '../../backend/sendOnce';
import { container } from '../../core/Container';
import { isPaymentSent, isPaymentUnderWay } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf as shownText } from '../../core/values/fieldReaders';
import { pause } from '../../core/values/pause';
import { writeKeyValueList } from '../../core/values/writeKeyValueList';
import { whenTrue } from '../../core/whenTrue';
import { WalletService } from '../../money/balances/WalletService';
import { anyPayment } from '../../payment/ends/anyPayment';
import { tellSaid, tellUnknown } from '../../payment/ends/tellUnknown';
import type { Note } from '../../payment/notes/notePayment';
import { heedEnd, type NotedSending, sendNoted } from '../../payment/sendNoted';
import { fromScript } from '../../script';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { OneButton } from '../../widgets/sheets/ActionButtonRow';
import { failedAnswer, type PlatformAnswer } from '../services/PlatformClient';
import { findPinCode, readOutcome } from '../services/readOutcome';
import type { Ground } from './Ground';
import { endOf, isInDoubt, NO_PAYMENT, paymentWays } from './PaymentState';

/** Within it a script says itself how a payment has ended, or goes on from the page that it has led back to. */
const LAST_WORD_MS = 1000;

interface SentWith {
  /** The PIN as the customer has typed it, if that is still known. */
  pin: string | null;
  /** The customer waits for the script, which tells its end. */
  isAwaited: boolean;
}

/** What a script does with the customer's PIN. Its payments get the same care as those of `pay()`. */
export class ScriptPayment {
  state = NO_PAYMENT;
  /** The last PIN was wrong: the next one has to be typed. */
  isPinRefused = false;
  /** Nobody knows whether one of its payments went through. */
  isLost = false;
  /** As the customer has typed it, once it has paid for something: the balances open with it. */
  provenPin: string | null = null;
  /** Other payments wait from the sending until the customer knows its end. */
  #stage: 'free' | 'sending' | 'answered' = 'free';
  readonly #notes: Note[] = [];

  /** `ground` is where its script runs. */
  constructor(private readonly ground?: Ground) {}

  get hasSent(): boolean {
    return this.state.name !== 'none';
  }

  /** Something has been sent, and the customer doesn't know its end yet. */
  get isSent(): boolean {
    return this.#stage !== 'free';
  }

  /** How the last payment has ended, until the customer has been told. */
  get news(): Outcome | undefined {
    return endOf(this.state);
  }

  get isInDoubt(): boolean {
    return isInDoubt(this.state);
  }

  /** The answer's "outcome" is that of `pay()`, and no "reason" tells what the customer has been told. */
  async send(call: () => Promise<PlatformAnswer>, { pin, isAwaited }: SentWith): Promise<PlatformAnswer> {
    this.#follow('begun');
    this.#stage = 'sending';
    isPaymentUnderWay.value = true;
    const { answer, ...sending } = await sendCall(call, pin);
    this.#stage = 'answered';
    this.#heed(sending, pin);
    void this.#endWithPage();
    if (!isAwaited) void this.#endSoon();
    const { result } = sending;
    answer.set('outcome', result.outcome);
    answer.set('reason', result.outcome === 'refused' ? reasonFor(result.error) : null);
    return new HeardAnswer(answer, () => {
      if (result.outcome === 'unknown') this.#follow('lookedUp');
    });
  }

  #heed(sending: NotedSending, pin: string | null): void {
    const { result, note } = sending;
    this.#notes.push(note);
    this.isPinRefused = result.outcome === 'refused' && isWrongPin(result.error);
    if (this.isPinRefused) this.end();
    else heedEnd(sending);
    if (result.outcome === 'sent') {
      this.provenPin = pin;
      renewBalances();
    }
    this.isLost ||= result.outcome === 'unknown';
    this.state = paymentWays.answered(this.state, result);
    if (this.ground?.isInSight === false) this.#follow('missed');
  }

  /** Shows the script's word on it. In doubt the customer reads the app's own in its place. */
  async tell<T>(show: () => T): Promise<Awaited<T> | null> {
    if (this.isInDoubt) {
      await this.conclude();
      return null;
    }
    const untold = this.state;
    this.#follow('told');
    try {
      const answer = await show();
      this.end();
      return answer;
    } catch (error) {
      this.state = untold;
      this.#follow('missed');
      throw error;
    }
  }

  /**
   * The script ends, or leads elsewhere, and says nothing more. A yes or a no may stand on its page; what nobody knows
   * is told in any case, or the customer would pay once more.
   */
  async conclude(): Promise<void> {
    if (this.state.name === 'shown') this.#follow('told');
    else await this.tellItself();
    this.end();
  }

  /** A script may go on for long: once the customer has left its page, other payments no longer wait for it. */
  async #endWithPage(): Promise<void> {
    const { ground } = this;
    while (ground && this.#stage === 'answered') {
      await whenTrue(() => !ground.isInSight || !isPaymentUnderWay.value);
      await pause(LAST_WORD_MS);
      if (!ground.isInSight && this.#stage === 'answered') await this.conclude();
    }
  }

  /** Nothing tells the end of a script that nobody has tapped, such as a field's `onChange`. */
  async #endSoon(): Promise<void> {
    await pause(LAST_WORD_MS);
    if (this.#stage === 'sending') return;
    await this.conclude();
    this.#follow('lookedUp');
  }

  /** For a script that hasn't done so. */
  async tellItself(): Promise<void> {
    const { news } = this;
    this.#follow('told');
    if (news) await tellEnd(news);
  }

  /** Lets other payments begin. What the customer hasn't been told stays noted for the next start. */
  end(): void {
    if (this.#stage === 'sending') return;
    const told = this.news ? [] : this.#notes.splice(0);
    const ended = Promise.all(told.map((note) => note.end()));
    if (this.#stage === 'free') return;
    this.#stage = 'free';
    isPaymentUnderWay.value = false;
    // Then the page may leave, unless the next payment has begun.
    void ended.then(() => {
      if (!isPaymentUnderWay.peek()) isPaymentSent.value = false;
    });
  }

  #follow(event: Exclude<keyof typeof paymentWays, 'answered'>): void {
    this.state = paymentWays[event](this.state);
  }
}

/** Noted on the device, and judged as every payment is. */
async function sendCall(
  call: () => Promise<PlatformAnswer>,
  pin: string | null,
): Promise<NotedSending & { answer: PlatformAnswer }> {
  let answer = failedAnswer({ statusCode: 0 });
  const { result, note } = await sendNoted(anyPayment(), (onRefused) =>
    outcomeOf(async () => {
      answer = await call();
      const outcome = readOutcome(answer);
      if (outcome === 'sent') return {};
      if (outcome === 'unknown') throw new NoAnswer('Neither a yes nor a no');
      onRefused();
      throw await container.get(ApiClient).explain(refusalIn(answer), pin ?? undefined);
    }),
  );
  if (result.outcome === 'unknown') result.answer = wordsOf(answer);
  return { result, note, answer };
}

/** Notices that a script looks at how its payment has ended: what it then says is meant so. */
class HeardAnswer extends Map<string, unknown> {
  constructor(
    answer: PlatformAnswer,
    private readonly onHeard: () => void,
  ) {
    super(answer);
  }

  override get(key: string): unknown {
    if (key === 'outcome') this.onHeard();
    return super.get(key);
  }
}

/** Not every script shows a receipt, which would. They are asked for once it has told the customer. */
function renewBalances(): void {
  const wallets = container.get(WalletService);
  wallets.coverBalances();
  void wallets.refreshNow();
}

function refusalIn(answer: PlatformAnswer): Refusal {
  const { message, body } = fieldsOf(fromScript(answer));
  const words = shownText(message);
  if (words && OWN_NO.test(words)) return new Refusal(words, 400);
  const CODE = findPinCode(answer) ?? shownText(fieldsOf(body).code) ?? '';
  const MESSAGE = words ?? '';
  return new Refusal(CODE || MESSAGE ? writeKeyValueList({ CODE, MESSAGE }) : undefined, 400);
}

/** What the platform has said in place of a yes or a no. Those of a lost gateway are not for customers. */
function wordsOf(answer: PlatformAnswer): string | undefined {
  return Number(answer.get('statusCode')) >= 500 ? undefined : shownText(answer.get('message'));
}

async function tellEnd(end: Outcome): Promise<void> {
  if (end.outcome === 'sent')
    await showSuccessDialog(translate('SCREENS.PAID'), { buttons: OneButton.CANCEL });
  if (end.outcome === 'unknown') await tellOpenEnd(shownText(end.answer));
  const reason = end.outcome === 'refused' && reasonFor(end.error);
  if (reason) await showErrorDialog(`${reason}\n${translate('PAYMENT.MONEY_STAYED')}`);
}

function tellOpenEnd(said: string | undefined): Promise<void> {
  const end = { name: '', place: 'TRANSACTIONS' } as const;
  return said
    ? tellSaid(end, said, translate('SCREENS.PAYMENT_TRACE'))
    : tellUnknown({ ...end, text: translate('SCREENS.PAYMENT_OPEN') });
}

/** Null where the customer has been told, and offered the way out. */
function reasonFor(error: ApiError): string | null {
  return isToldByApp(error) ? null : reasonOf(error, '', 'PAYMENT.REFUSED');
}
