import { ApiClient } from '../../backend/ApiClient';
import type { ApiError } from '../../backend/ApiError';
import { isBackEndLost, NoAnswer, OWN_NO, Refusal } from '../../backend/failures';
import { isToldByApp } from '../../backend/isToldByApp';
import { isWrongPin } from '../../backend/isWrongPin';
import { reasonOf } from '../../backend/reasonOf';
import { type Outcome, outcomeOf } from '../../backend/sendOnce';
import { container } from '../../core/Container';
import { isPaymentSent, isPaymentUnderWay } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { pause } from '../../core/values/pause';
import { writeKeyValueList } from '../../core/values/writeKeyValueList';
import { whenTrue } from '../../core/whenTrue';
import { WalletService } from '../../money/balances/WalletService';
import { anyPayment } from '../../payment/ends/anyPayment';
import { tellSaid, tellUnknown } from '../../payment/ends/tellUnknown';
import type { Note } from '../../payment/notes/notePayment';
import { heedEnd, type NotedSending, sendNoted } from '../../payment/sendNoted';
import { randomUuid } from '../../platform/deviceId';
import { fromScript, type Interpreter, StoppedScriptError } from '../../script';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { failedAnswer, type PlatformAnswer } from '../services/PlatformClient';
import { findPinCode, readOutcome, wordsIn } from '../services/readOutcome';
import { type Ground, groundOf } from './Ground';
import { endOf, isInDoubt, type PaymentState, paymentWays } from './PaymentState';
import { PaymentTurn } from './PaymentTurn';

/** Within it a script says itself how a payment has ended, or goes on from the page that it has led back to. */
const LAST_WORD_MS = 1000;
const AWAITED: PaymentState = { name: 'awaited' };
/** Where an answer says why it is a no. */
const REASONS = new Set(['reason', 'message', 'body']);

interface Sending {
  /** All that is asked for, without the PIN. */
  deed: string;
  /** The PIN as the customer has typed it, if that is still known. */
  pin: string | null;
  /** When that was. */
  since: number;
  /** The customer waits for the script, which tells its end unless it fails meanwhile. */
  isAwaited: () => boolean;
}

interface SentCall {
  /** By which the platform knows it again. */
  id: string;
  deed: string;
  pin: string | null;
  state: PaymentState;
  /** While nobody knows its end: no answer has come, or one that may mean anything. */
  doubt?: 'unanswered' | 'unclear';
}

/** What a script does with the customer's PIN. Its payments get the same care as those of `pay()`. */
export class ScriptPayment {
  /** Last comes the one that the script has sent or read last: what it says is about that. */
  readonly calls: SentCall[] = [];
  /** The answer to a wrong PIN. Until one is typed anew there is no other: three tries would block the account. */
  pinRefusal: PlatformAnswer | null = null;
  /** As the customer has typed it, once it has paid for something: the balances open with it. */
  provenPin: string | null = null;
  /**
   * The customer has read from the app that nothing was paid, or that nobody knows, and may pay anew: a tap that would
   * send something more with this PIN ends there.
   */
  hasLastWord = false;
  /** When the last refusal or last word came: a PIN that is typed later may pay, be it in a sheet of the script's. */
  #stoppedAt = 0;
  readonly turn: PaymentTurn;
  readonly #notes = new Map<SentCall, Note>();
  /** Where its script runs. */
  readonly #ground: Ground | undefined;
  /** Over once its customer has gone. */
  readonly #service: Interpreter['life']['service'];

  constructor(interpreter: Interpreter) {
    this.#ground = groundOf(interpreter);
    this.turn = new PaymentTurn(this.#ground);
    this.#service = interpreter.life.service;
  }

  get hasSent(): boolean {
    return this.calls.length > 0;
  }

  /** Nobody knows whether one of its payments went through. */
  get isLost(): boolean {
    return this.calls.some(({ doubt }) => doubt);
  }

  /** The customer hasn't been told yet how everything has ended. */
  get hasNews(): boolean {
    return this.calls.some(({ state }) => endOf(state));
  }

  /** The next word of the script tells how something has ended, or takes what nobody knows for a yes or a no. */
  get isToTell(): boolean {
    const last = this.calls.at(-1);
    return last !== undefined && (endOf(last.state) !== undefined || this.isInDoubt);
  }

  get isInDoubt(): boolean {
    const last = this.calls.at(-1);
    return last !== undefined && isInDoubt(last.state);
  }

  /** Nothing that opens by itself may come between the PIN and what is sent with it: it would be taken for its end. */
  async sign(askPin: () => Promise<string | null>, isAwaited: boolean): Promise<string | null> {
    if (this.turn.take('sign')) void this.#letGoWithPage();
    const pin = await askPin();
    if (pin === null) this.#letGo();
    else if (!isAwaited) void pause(LAST_WORD_MS).then(() => this.#letGo());
    return pin;
  }

  /** The script leads to another page, which may tell of a no. */
  leadOn(): void {
    follow(this.calls, 'heeded');
    this.#letGo();
  }

  /** Not every script sends something with the PIN at once: it may first lead to another page. */
  #letGo(): void {
    if (this.turn.stage === 'signing') this.end();
  }

  async #letGoWithPage(): Promise<void> {
    const ground = this.#ground;
    if (!ground) return;
    await whenTrue(() => !ground.isInSight || !isPaymentUnderWay.value);
    this.#letGo();
  }

  /** The answer's "outcome" is that of `pay()`, and no "reason" tells what the customer has been told. */
  async send(
    call: (id: string) => Promise<PlatformAnswer>,
    { deed, pin, since, isAwaited }: Sending,
  ): Promise<PlatformAnswer> {
    if (since > this.#stoppedAt) {
      this.hasLastWord = false;
      this.pinRefusal = null;
    }
    const isTapped = isAwaited();
    if (isTapped && this.hasLastWord) {
      // They may have said yes to something since.
      if (this.#ground?.isInSight !== false) await showErrorDialog(translate('SCREENS.NOTHING_MORE'));
      throw new StoppedScriptError('its customer may have paid anew');
    }
    if (this.pinRefusal) return this.pinRefusal;
    if (!this.turn.mayBegin) return this.#sayItStayed();
    follow(this.calls, 'heeded');
    const sent = this.#callFor(deed, pin, isTapped);
    this.turn.take('send');
    const { answer, ...sending } = await sendCall(() => call(sent.id), pin);
    if (sent.doubt && isUnsent(sending.result)) sending.result = { outcome: 'unknown' };
    // Several may be on their way.
    if (!this.calls.some((each) => each !== sent && each.state.name === 'awaited')) this.turn.take('answer');
    this.#heed(sent, sending, pin);
    void this.#endWithPage();
    if (isTapped && !isAwaited()) follow(this.calls, 'missed');
    if (!isAwaited()) void this.#endSoon();
    const { result } = sending;
    sent.doubt = result.outcome === 'unknown' ? doubtAfter(answer) : undefined;
    answer.set('outcome', result.outcome);
    answer.set('reason', result.outcome === 'refused' ? reasonFor(result.error) : null);
    const heard = new HeardAnswer(answer, (key) => {
      this.#putLast(sent);
      if (key === 'outcome') sent.state = paymentWays.lookedUp(sent.state);
      if (REASONS.has(key)) sent.state = paymentWays.heeded(sent.state);
    });
    this.pinRefusal = isPinRefused(result) ? heard : null;
    if (this.pinRefusal) this.#stoppedAt = performance.now();
    return heard;
  }

  /** Sent during another payment, it would be taken for that one. */
  async #sayItStayed(): Promise<PlatformAnswer> {
    this.#haveLastWord();
    await whenTrue(() => !isPaymentUnderWay.value);
    if (!this.#service.isOver) await showErrorDialog(translate('SCREENS.NOT_SENT'));
    return failedAnswer({ outcome: 'refused' });
  }

  /** A tap whose script tries again after a lost answer gets that answer, and doesn't pay twice. */
  #callFor(deed: string, pin: string | null, isTapped: boolean): SentCall {
    const lost = this.calls.find(
      (each) =>
        each.doubt === 'unanswered' &&
        each.deed === deed &&
        !isOtherPin(each.pin, pin) &&
        each.state !== AWAITED,
    );
    const call: SentCall = (isTapped && lost) || { id: randomUuid(), deed, pin, state: AWAITED };
    call.state = AWAITED;
    this.#putLast(call);
    return call;
  }

  #putLast(call: SentCall): void {
    const place = this.calls.indexOf(call);
    if (place >= 0) this.calls.splice(place, 1);
    this.calls.push(call);
  }

  #heed(sent: SentCall, sending: NotedSending, pin: string | null): void {
    const { result, note } = sending;
    // That of the first try, where this was the second.
    void this.#notes.get(sent)?.end();
    this.#notes.set(sent, note);
    if (isPinRefused(result)) this.end();
    else heedEnd(sending);
    if (result.outcome === 'sent') {
      this.provenPin = pin;
      renewBalances();
    }
    sent.state = paymentWays.answered(sent.state, result);
    if (this.#ground?.isInSight === false) follow(this.calls, 'missed');
  }

  /**
   * Shows the script's word on it. In doubt the customer reads the app's own in its place. Another call of which nobody
   * knows the end is told afterwards.
   */
  async tell<T>(show: () => T): Promise<Awaited<T> | null> {
    if (this.isInDoubt) {
      await this.conclude();
      return null;
    }
    const last = this.calls.at(-1);
    const told = this.calls.filter((call) => call === last || endOf(call.state)?.outcome !== 'unknown');
    const untold = told.map(({ state }) => state);
    follow(told, 'told');
    try {
      const answer = await show();
      if (!this.hasNews) this.end();
      return answer;
    } catch (error) {
      for (const [index, call] of told.entries()) call.state = untold[index]!;
      follow(told, 'missed');
      throw error;
    }
  }

  /**
   * The script ends, or leads elsewhere, and says nothing more. A yes or a no may stand on its page; what nobody knows
   * is told in any case, or the customer would pay once more.
   */
  async conclude(): Promise<void> {
    await this.#tellFirst(({ state }) => state.name !== 'shown');
    this.end();
  }

  /** A script may go on for long: once the customer has left its page, other payments no longer wait for it. */
  async #endWithPage(): Promise<void> {
    const ground = this.#ground;
    while (ground && this.turn.stage === 'answered') {
      await whenTrue(() => !ground.isInSight || !isPaymentUnderWay.value);
      await pause(LAST_WORD_MS);
      if (!ground.isInSight && this.turn.stage === 'answered') await this.conclude();
    }
  }

  /** Nothing tells the end of a script that nobody has tapped, such as a field's `onChange`. */
  async #endSoon(): Promise<void> {
    await pause(LAST_WORD_MS);
    if (this.turn.stage === 'sending') return;
    await this.conclude();
    follow(this.calls, 'lookedUp');
  }

  /** For a script that has failed. */
  async tellItself(): Promise<void> {
    await this.#tellFirst(() => true);
  }

  /** What nobody knows counts more than a yes, which may have been to a mere question. */
  async #tellFirst(isDue: (call: SentCall) => boolean): Promise<void> {
    // The next customer is told nothing of it.
    if (this.#service.isOver) return;
    const isOther = this.calls.at(-1)?.state.name === 'told';
    const ends = this.calls.filter(isDue).flatMap(({ state }) => endOf(state) ?? []);
    const news = ends.find(({ outcome }) => outcome === 'unknown') ?? ends.at(-1);
    follow(this.calls, 'told');
    if (!news) return;
    if (news.outcome !== 'sent') this.#haveLastWord();
    await tellEnd(news, isOther);
  }

  #haveLastWord(): void {
    this.hasLastWord = true;
    this.#stoppedAt = performance.now();
  }

  /** Lets other payments begin. What the customer hasn't been told stays noted for the next start. */
  end(): void {
    if (this.turn.stage === 'sending') return;
    const told = this.hasNews ? [] : [...this.#notes.values()];
    if (told.length) this.#notes.clear();
    const ended = Promise.all(told.map((note) => note.end()));
    if (!this.turn.take('end')) return;
    // Then the page may leave, unless the next payment has begun.
    void ended.then(() => {
      if (!isPaymentUnderWay.peek()) isPaymentSent.value = false;
    });
  }
}

function follow(calls: readonly SentCall[], event: Exclude<keyof typeof paymentWays, 'answered'>): void {
  for (const call of calls) call.state = paymentWays[event](call.state);
}

/** One of them is wrong, and has paid nothing. One that is no longer known may be the same. */
function isOtherPin(one: string | null, other: string | null): boolean {
  return one !== null && other !== null && one !== other;
}

function isPinRefused(result: Outcome): boolean {
  return result.outcome === 'refused' && isWrongPin(result.error);
}

/** There was no network, say: that tells nothing of an earlier try. */
function isUnsent(result: Outcome): boolean {
  return result.outcome === 'refused' && result.error.status === 0;
}

/** The platform may have lost whoever takes the money: its word on that is no answer, either. */
function doubtAfter(answer: PlatformAnswer): SentCall['doubt'] {
  const isAnswered = answer.get('httpCode') === 200 && !isBackEndLost(answer.get('statusCode'));
  return isAnswered ? 'unclear' : 'unanswered';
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

/** Notices what its script looks at. */
class HeardAnswer extends Map<string, unknown> {
  constructor(
    answer: PlatformAnswer,
    private readonly onHeard: (key: string) => void,
  ) {
    super(answer);
  }

  override get(key: string): unknown {
    this.onHeard(key);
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
  const { body } = fieldsOf(fromScript(answer));
  const words = wordsIn(answer);
  if (words && OWN_NO.test(words)) return new Refusal(words, 400);
  const CODE = findPinCode(answer) ?? textOf(fieldsOf(body).code) ?? '';
  const MESSAGE = words ?? '';
  return new Refusal(CODE || MESSAGE ? writeKeyValueList({ CODE, MESSAGE }) : undefined, 400);
}

/** What the platform has said in place of a yes or a no. Those of a lost gateway are not for customers. */
function wordsOf(answer: PlatformAnswer): string | undefined {
  return isBackEndLost(answer.get('statusCode')) ? undefined : wordsIn(answer);
}

/** `isOther`: the customer has just been told how something else has ended. */
async function tellEnd(end: Outcome, isOther: boolean): Promise<void> {
  if (end.outcome === 'sent') await showSuccessDialog(translate('SCREENS.PAID'), { buttons: 'back' });
  if (end.outcome === 'unknown') await tellOpenEnd(textOf(end.answer), isOther);
  const reason = end.outcome === 'refused' && reasonFor(end.error);
  if (reason) await showErrorDialog(`${reason}\n${translate('PAYMENT.MONEY_STAYED')}`);
}

function tellOpenEnd(said: string | undefined, isOther: boolean): Promise<void> {
  const end = { name: '', place: 'TRANSACTIONS' } as const;
  return said
    ? tellSaid(end, said, translate('SCREENS.PAYMENT_TRACE'))
    : tellUnknown({ ...end, text: translate(isOther ? 'SCREENS.OTHER_OPEN' : 'SCREENS.PAYMENT_OPEN') });
}

/**
 * Null where the customer has been told, and offered the way out. The codes are a partner's own: the app's text "AMOUNT" is
 * no reason.
 */
function reasonFor(error: ApiError): string | null {
  return isToldByApp(error) ? null : reasonOf(error, 'SCREENS.ERROR', 'PAYMENT.REFUSED');
}
