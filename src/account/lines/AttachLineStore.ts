import { signal } from '@preact/signals';
import { ApiClient } from '../../backend/ApiClient';
import { acceptedAnswer } from '../../backend/acceptedAnswer';
import { isMobileNumber } from '../../backend/isMobileNumber';
import { ANSWER_PATIENCE_MS } from '../../backend/missingAnswer';
import { reasonOf } from '../../backend/reasonOf';
import { PushEnvironment, trackEvent } from '../../backend/tracking';
import { unlessRefused } from '../../backend/unlessRefused';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { numberOf } from '../../core/values/fieldReaders';
import { nationalNumber } from '../../core/values/phoneNumber';
import { Countdown } from '../../session/Countdown';
import { isBoxNumber } from '../../session/isBoxNumber';
import { UserService } from '../../session/UserService';
import { missingDigits } from '../../widgets/fields/missingDigits';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { keepNumbers, readNumbers } from './keepNumbers';
import { setsHomeLinesApart } from './openLine';

/** Another try gets an answer that was lost. */
const ONCE = { onlyOnce: true, timeoutMs: ANSWER_PATIENCE_MS };

/** Adds a line to the customer's own, once a code proves that both are in the same hands. */
export class AttachLineStore {
  readonly number = signal('');
  readonly code = signal('');
  readonly problem = signal<string | undefined>(undefined);
  /** A code has been sent to this very number, and is still good. */
  readonly isCodeSent = signal(false);
  readonly codeExpiry = new Countdown();

  constructor(private readonly container: Container) {}

  dispose(): void {
    this.codeExpiry.stop();
  }

  /** Any code that was sent was for another number. */
  changeNumber(): void {
    this.#withdrawCode();
    this.problem.value = undefined;
  }

  changeCode(): void {
    this.problem.value = undefined;
  }

  /** Asks for a code, or attaches the line with the one typed. True once that is done. */
  async submit(): Promise<boolean> {
    const number = nationalNumber(this.number.peek());
    const code = this.code.peek().replace(/\s/g, '');
    if (!this.isCodeSent.peek()) {
      this.problem.value = this.#problemOf(number);
      if (!this.problem.peek()) await this.sendCode();
      return false;
    }
    if (!code) {
      this.problem.value = translate('ACCOUNTPAGE.ATTACH_FORM_NO_CODE');
      return false;
    }
    return this.#attach(number, code);
  }

  async sendCode(): Promise<void> {
    const query = { msisdn: nationalNumber(this.number.peek()) };
    this.#withdrawCode();
    await this.#try(async () => {
      const answer = unlessRefused(await this.#api.getJson('/attach/send-otp', { query, ...ONCE }));
      this.isCodeSent.value = true;
      const seconds = (numberOf(answer.expiryTime) ?? 0) / 1000;
      // Where the back end doesn't say how long it is good, only the back end knows.
      if (!seconds) return;
      this.codeExpiry.start(seconds, () => {
        this.#withdrawCode();
        this.problem.value = translate('ACCOUNTPAGE.OTP_EXPIRED');
      });
    });
  }

  get #api(): ApiClient {
    return this.container.get(ApiClient);
  }

  get #numbers(): readonly string[] {
    return this.container.get(UserService).currentUser.info.numbers;
  }

  #problemOf(number: string): string | undefined {
    if (!number) return translate('ACCOUNTPAGE.ATTACH_FORM_LINE_NULL');
    const missing = missingDigits(number);
    if (missing) return missing;
    if (!isMobileNumber(number) || (isBoxNumber(number) && setsHomeLinesApart()))
      return translate('ACCOUNTPAGE.ATTACH_FORM_LINE_INCORRECT');
    return this.#numbers.includes(number) ? translate('ACCOUNTPAGE.ATTACH_EXIST') : undefined;
  }

  async #attach(msisdn: string, code: string): Promise<boolean> {
    const isDone = await this.#try(async () => {
      try {
        const answer = await this.#api.postJson('/attach', { msisdn, code }, ONCE);
        acceptedAnswer(answer, { mayBeEmpty: true });
      } catch (error) {
        if (!(await readNumbers())?.includes(msisdn)) throw error;
      }
    });
    trackEvent(`account_add_line_${isDone ? 'success' : 'error'}`, {}, PushEnvironment.FIREBASE);
    if (isDone) await keepNumbers([...new Set([...this.#numbers, msisdn])]);
    return isDone;
  }

  /** What goes wrong is told in the form. */
  async #try(ask: () => Promise<unknown>): Promise<boolean> {
    try {
      await whileWaiting(ask);
      return true;
    } catch (error) {
      debugLog('A line could not be attached', error);
      this.problem.value = reasonOf(error, 'ACCOUNTPAGE.ERROR', 'ACCOUNTPAGE.ERROR.ATTACH_FAILED');
      return false;
    }
  }

  #withdrawCode(): void {
    this.codeExpiry.stop();
    this.code.value = '';
    this.isCodeSent.value = false;
  }
}
