import { computed, signal } from '@preact/signals';
import { isOpenEnd } from '../../backend/ApiError';
import { reasonOf } from '../../backend/reasonOf';
import type { AppConfig } from '../../core/AppConfig';
import { accessToken, customerClass, ownNumber } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import type { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { isLandline, nationalNumber } from '../../core/values/phoneNumber';
import { plainCode } from '../../core/values/plainCode';
import { rememberInTab, takeFromTab } from '../../platform/tabMemory';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { configMask } from '../../widgets/fields/configMask';
import { maskText } from '../../widgets/fields/inputMask';
import { missingDigits } from '../../widgets/fields/missingDigits';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { Countdown } from '../Countdown';
import { mainClass } from '../isMainClass';
import { logoutQuietly } from '../logout';
import { completeLogin } from './completeLogin';
import { LinkCalls } from './LinkCalls';
import type { LoginApi } from './LoginApi';

interface SentCode {
  msisdn: string;
  /** Only from a back end that tells which code it has sent; otherwise it alone judges the typed one. */
  code?: string;
}

const CODE_LENGTH = 4;
const USUAL_CODE_LIFETIME_MS = 5 * 60_000;
const PAUSE_SECONDS = 60;
const SENT_CODE = 'sentCode';

/** What the customer types to prove that a number is his or her own, and what has come of it so far. */
export class LoginStore {
  readonly msisdn = signal('');
  readonly code = signal('');
  readonly msisdnError = signal<string | null>(null);
  readonly codeError = signal<string | null>(null);
  #lastSent = signal<SentCode | null>(null);
  /** Nothing until a code was asked for this very number. */
  readonly sentCode = computed(() => {
    const sent = this.#lastSent.value;
    return sent?.msisdn === nationalNumber(this.msisdn.value) ? sent : null;
  });
  readonly codeExpiry = new Countdown();
  readonly resendPause = new Countdown();
  #codeLifetimeMs = USUAL_CODE_LIFETIME_MS;
  #lastAsked = { msisdn: '', times: 0 };
  /** Came with a link, and the back end has not yet said yes or no to it: after either it is used up. */
  #linkedCode: { msisdn: string; code: string; callId: string } | undefined;
  readonly #linkCalls: LinkCalls;

  constructor(
    private readonly api: LoginApi,
    private readonly storeData: StoreData,
    private readonly config: AppConfig,
  ) {
    this.#linkCalls = new LinkCalls(storeData);
  }

  get msisdnMask(): string {
    return configMask('MSISDN_MASK', '00-00-00-00');
  }

  dispose(): void {
    this.codeExpiry.stop();
    this.resendPause.stop();
  }

  /** Starts anew, or signs in with the link that was sent. */
  async initLoginPage(linkToken?: string): Promise<void> {
    const data = await this.storeData.loadStoreData();
    // A login that was left half way leaves nothing behind for the next customer.
    if (ownNumber.in({ data }) || accessToken.in({ data })) await logoutQuietly();
    void this.#fetchCodeLifetime();
    if (linkToken) await this.#autoLogFromLongToken(linkToken);
    else this.#takeUpSentCode();
  }

  /** The fields tell when the customer has typed: perhaps one key too many, which changes nothing. */
  msisdnTyped(): void {
    this.msisdnError.value = null;
    if (!this.sentCode.value) this.#clearCode();
  }

  codeTyped(): void {
    this.codeError.value = null;
  }

  /** The page's main button: asks for a code, or signs in with the one typed. */
  async submitLogin(): Promise<void> {
    const msisdn = nationalNumber(this.msisdn.value);
    if (!this.#isWholeNumber(msisdn)) return;
    if (this.#isTestNumber(msisdn)) await this.#suiteAuth(msisdn);
    else if (this.sentCode.value) await this.#logInWithCode(this.sentCode.value);
    else if (this.#linkedCode?.msisdn === msisdn)
      await this.#proveAndComplete(msisdn, this.#linkedCode.code, this.#linkedCode.callId);
    else await this.sendOTP();
  }

  async sendOTP(): Promise<void> {
    const msisdn = nationalNumber(this.msisdn.value);
    if (!this.#isWholeNumber(msisdn)) return;
    const asked = this.#lastAsked.msisdn === msisdn ? this.#lastAsked.times : 0;
    const seconds = this.resendPause.secondsLeft.value;
    if (asked > 0 && seconds > 0) {
      showErrorToast(translate('LOGINPAGE.RESEND_CODE_IN', { params: { seconds } }));
      return;
    }
    try {
      const message = await whileWaiting(() => this.api.generateOtp(msisdn, Math.max(0, asked - 1)));
      const itsClass = isCode(message) ? mainClass() : message || mainClass();
      await this.storeData.keepForCustomer(customerClass.as(itsClass));
      this.#lastAsked = { msisdn, times: asked + 1 };
      this.#lastSent.value = { msisdn, code: isCode(message) ? message : undefined };
    } catch (error) {
      // A code that was sent before is still good.
      showErrorToast(serverText(error));
      return;
    }
    this.#clearCode();
    this.codeExpiry.start(this.#codeLifetimeMs / 1000 - 1, () => this.#clearCode());
    rememberInTab(SENT_CODE, `${msisdn} ${Date.now() + this.#codeLifetimeMs}`);
    // The first code may be replaced at once; each further one makes the next wait a minute longer.
    if (asked > 0) this.resendPause.start(PAUSE_SECONDS * asked - 1);
    else this.resendPause.stop();
  }

  /** Phones with little memory end the app while the customer reads the message with the code. */
  #takeUpSentCode(): void {
    const kept = takeFromTab(SENT_CODE) ?? '';
    const [msisdn = '', goodUntil] = kept.split(' ');
    const secondsLeft = Math.floor((Number(goodUntil) - Date.now()) / 1000);
    if (!msisdn || !(secondsLeft > 0)) return;
    rememberInTab(SENT_CODE, kept);
    this.msisdn.value = maskText(this.msisdnMask, msisdn);
    this.#lastAsked = { msisdn, times: 1 };
    this.#lastSent.value = { msisdn };
    this.codeExpiry.start(secondsLeft, () => this.#clearCode());
  }

  async #logInWithCode(sent: SentCode): Promise<void> {
    const code = plainCode(this.code.value);
    if (code.length < CODE_LENGTH) this.codeError.value = translate('LOGINPAGE.CODE_INCOMPLETE');
    else if (sent.code !== undefined && sent.code !== code)
      showErrorToast(translate('LOGINPAGE.CODE_NOT_MATCH'));
    else await this.#proveAndComplete(sent.msisdn, code);
  }

  async #autoLogFromLongToken(token: string): Promise<void> {
    try {
      const { msisdn, code, callId } = await whileWaiting(async () => {
        const { resolve, validate } = await this.#linkCalls.idsFor(token);
        return { ...(await this.api.resolveLoginToken(token, resolve)), callId: validate };
      });
      const number = nationalNumber(msisdn);
      this.msisdn.value = maskText(this.msisdnMask, number);
      this.#linkedCode = { msisdn: number, code, callId };
      await this.#proveAndComplete(number, code, callId);
    } catch (error) {
      if (!isOpenEnd(error)) {
        this.#linkCalls.close();
        await showErrorDialog(serverText(error));
        return;
      }
      const retry = { buttons: 'both', okLabel: translate('TRY_AGAIN') } as const;
      // The link may be used up by now: only the same call gets its answer.
      if (await showErrorDialog(error.message, retry)) await this.#autoLogFromLongToken(token);
    }
  }

  async #proveAndComplete(msisdn: string, code: string, callId?: string): Promise<void> {
    try {
      await whileWaiting(() => this.api.validateOtp(msisdn, code, callId));
    } catch (error) {
      debugLog('The code was not accepted', error);
      if (!isOpenEnd(error)) this.#closeLink();
      // Without an answer nobody has said that the code is wrong.
      showErrorToast(isOpenEnd(error) ? error.message : translate('LOGINPAGE.CODE_NOT_MATCH_OR_EXPIRED'));
      return;
    }
    this.#closeLink();
    takeFromTab(SENT_CODE);
    await completeLogin(msisdn, customerClass.in(this.storeData));
  }

  #closeLink(): void {
    this.#linkedCode = undefined;
    this.#linkCalls.close();
  }

  async #suiteAuth(testNumber: string): Promise<void> {
    try {
      const { msisdn, customerClass } = await whileWaiting(() => this.api.testSuiteAuth(testNumber));
      this.msisdn.value = maskText(this.msisdnMask, msisdn);
      await completeLogin(msisdn, customerClass || mainClass());
    } catch (error) {
      showErrorToast(serverText(error));
    }
  }

  #isWholeNumber(msisdn: string): boolean {
    const problem =
      missingDigits(msisdn) ?? (isLandline(msisdn) ? translate('PHONE_FIELD.NO_MOBILE') : undefined);
    this.msisdnError.value = problem ?? null;
    return !problem;
  }

  /** Numbers with this beginning sign in without a code, if the back end agrees. */
  #isTestNumber(msisdn: string): boolean {
    const prefix = this.config.text('testNumberPrefix');
    return prefix !== '' && msisdn.startsWith(prefix);
  }

  #clearCode(): void {
    this.code.value = '';
    this.codeError.value = null;
  }

  async #fetchCodeLifetime(): Promise<void> {
    try {
      this.#codeLifetimeMs = (await this.api.fetchOtpExpiration()) ?? USUAL_CODE_LIFETIME_MS;
    } catch (error) {
      debugLog('The usual lifetime of a code is taken', error);
    }
  }
}

function isCode(message: string): boolean {
  return /^\d+$/.test(message);
}

function serverText(error: unknown): string {
  return reasonOf(error, 'LOGINPAGE', 'ERROR_WITH_EMOJI');
}
