import { ApiClient } from '../../backend/ApiClient';
import type { ApiError } from '../../backend/ApiError';
import { isBackEndLost, NoAnswer } from '../../backend/failures';
import { isToldByApp } from '../../backend/isToldByApp';
import { isWrongPin } from '../../backend/isWrongPin';
import { reasonOf } from '../../backend/reasonOf';
import { type Outcome, outcomeOf } from '../../backend/sendOnce';
import { container } from '../../core/Container';
import { isPaymentSent, isPaymentUnderWay, takeTurn } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import { whenTrue } from '../../core/whenTrue';
import { WalletService } from '../../money/balances/WalletService';
import { type OpenEnd, tellUnknown } from '../../payment/ends/tellUnknown';
import { heedEnd, type NotedSending, sendNoted } from '../../payment/sendNoted';
import { whenInForeground } from '../../platform/foreground';
import { afterFrame } from '../../platform/frames';
import type { Interpreter } from '../../script';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showPleaseWait } from '../../widgets/wait/showPleaseWait';
import { closeWaitCards, hasWaitCard } from '../builtins/waitCards';
import { failedAnswer, type PlatformAnswer } from '../services/PlatformClient';
import { readOutcome, refusalIn } from '../services/readOutcome';
import { groundOf } from './Ground';
import { isOfTap, isReader, isTapPaying, type KnownPin, ToldByApp } from './taps';

type Exchange = (onRefused: () => void) => Promise<Outcome>;

/** What a script does with the customer's PIN: it pays, as a rule, and may also only look something up. */
export class ScriptPayment {
  /** From the PIN pad on, until the script of a tap has said something, leads on, or has ended. */
  isOpen = false;
  /** Nobody knows whether something that it has sent went through. */
  isLost = false;
  /** As the customer has typed it, once it has been good for something: the balances open with it. */
  provenPin: string | null = null;
  /** Ends what holds until its script shows something, or ends: a card covers the page, and a payment is noted. */
  readonly untilTold: (() => unknown)[] = [];
  /** Something has gone out, and its script has told nothing yet. */
  hasTurn = false;
  /** Its script has asked for the PIN itself, such as at a choice: whoever has typed it waits for what comes of it. */
  hasAsked = false;
  #onTheirWay = 0;

  constructor(private readonly interpreter: Interpreter) {}

  /** Any answer is the script's. Without one it ends: it could only call that a no, or pay twice. */
  async send(call: () => Promise<PlatformAnswer>, pin: KnownPin): Promise<PlatformAnswer> {
    let answer = failedAnswer({ statusCode: 0 });
    const exchange: Exchange = (onRefused) =>
      outcomeOf(async () => {
        answer = await call();
        const outcome = readOutcome(answer);
        if (outcome === 'sent') return {};
        if (outcome === 'unknown') throw new NoAnswer('Neither a yes nor a no');
        onRefused();
        throw await container.get(ApiClient).explain(refusalIn(answer), pin.typed ?? undefined);
      });
    // A list that loads while somebody pays, is about to, or has gone on to another page is in nobody's way.
    const isFree = this.hasTurn || (this.#isThere && !isPaymentUnderWay.peek() && !isTapPaying());
    const isAwaited = isOfTap(this.interpreter) || (this.hasAsked && (isFree || !isReader(this.interpreter)));
    const sending = await (isAwaited ? this.#holdPage(exchange) : sendBeside(exchange));
    const { result } = sending;
    // A word counts once somebody has seen it: not as its page is reloaded, nor while the phone lies aside.
    const endNote = () => whenInForeground().then(() => afterFrame(sending.note.end));
    const note = { end: async () => void this.untilTold.push(endNote) };
    heedEnd({ result, note });
    if (result.outcome === 'unknown') {
      this.isLost = true;
      if (!isAnswered(answer)) await this.#endWith(() => tellLost().then(sending.note.end));
      void note.end();
    }
    if (!this.isOpen) this.noteTold();
    if (result.outcome === 'sent') {
      this.provenPin = pin.typed;
      renewBalances();
    }
    answer.set('outcome', result.outcome);
    answer.set('reason', result.outcome === 'refused' ? reasonFor(result.error) : null);
    if (result.outcome === 'refused' && isWrongPin(result.error)) pin.refusal = answer;
    return answer;
  }

  get #isThere(): boolean {
    return groundOf(this.interpreter)?.isInSight ?? true;
  }

  /** As with `pay()`: meanwhile nobody pays anything else. Whoever has gone on before it goes out has sent nothing. */
  async #holdPage(exchange: Exchange): Promise<NotedSending> {
    if (this.#isThere) this.hasTurn ||= takeTurn();
    if (!this.#isThere || !this.hasTurn) {
      return this.#endWith(() => showErrorDialog(translate('SCREENS.NOT_SENT')));
    }
    this.isOpen = true;
    this.#onTheirWay++;
    if (!hasWaitCard(this.interpreter) && !this.untilTold.length) this.untilTold.push(showPleaseWait().close);
    try {
      return await sendNoted(openEnd(), exchange);
    } finally {
      this.#onTheirWay--;
      // Its script may have ended meanwhile.
      if (!this.isOpen) this.end();
    }
  }

  /** The app speaks in place of the script. */
  async #endWith(tell: () => Promise<unknown>): Promise<never> {
    closeWaitCards(this.interpreter);
    this.noteTold();
    if (!this.hasTurn) await whenTrue(() => !isPaymentUnderWay.value);
    // The next customer is told nothing of it.
    if (!this.interpreter.life.service.isOver) await tell();
    throw new ToldByApp();
  }

  end(): void {
    this.isOpen = false;
    this.letGo();
    if (!isPaymentUnderWay.peek()) isPaymentSent.value = false;
  }

  /** Its customer may pay something else from now on. The page stays until its script has spoken, or ended. */
  letGo(): void {
    if (this.#onTheirWay) return;
    this.noteTold();
    if (this.hasTurn) isPaymentUnderWay.value = false;
    this.hasTurn = false;
  }

  noteTold(): void {
    for (const end of this.untilTold.splice(0)) end();
  }
}

/** Holds nobody up. */
async function sendBeside(exchange: Exchange): Promise<NotedSending> {
  return { result: await exchange(() => {}), note: { end: async () => {} } };
}

/** The platform may have lost whoever does the work: its word on that is no answer, either. */
function isAnswered(answer: PlatformAnswer): boolean {
  return answer.get('httpCode') === 200 && !isBackEndLost(answer.get('statusCode'));
}

let telling: Promise<void> | undefined;

/** Once for all that are lost together. */
function tellLost(): Promise<void> {
  telling ??= tellUnknown(openEnd()).finally(() => {
    telling = undefined;
  });
  return telling;
}

/** Also told at the next start, if the app is closed over it. */
function openEnd(): OpenEnd {
  return { name: '', place: 'TRANSACTIONS', text: translate('SCREENS.NO_ANSWER') };
}

/** Not every script shows a receipt, which would. */
function renewBalances(): void {
  const wallets = container.get(WalletService);
  wallets.coverBalances();
  void wallets.refreshNow();
}

/**
 * Null where the customer has been told, and offered the way out. The codes are a partner's own: the app's text "AMOUNT" is
 * no reason.
 */
function reasonFor(error: ApiError): string | null {
  return isToldByApp(error) ? null : reasonOf(error, 'SCREENS.ERROR', 'PAYMENT.REFUSED');
}
