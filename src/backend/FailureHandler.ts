import { attempt } from '../core/attempt';
import { accessToken, isSignedIn } from '../core/customer';
import { debugLog } from '../core/debugLog';
import { oneAtATime } from '../core/oneAtATime';
import type { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { ApiError } from './ApiError';
import type { BackendEvents } from './BackendEvents';
import { Breakdown, NoAnswer, Refusal, TooLate } from './failures';
import { isWrongPin } from './isWrongPin';
import { missingAnswer } from './missingAnswer';
import { noteLostCall } from './networkTrouble';
import { readRefusal } from './readRefusal';
import { setUserBlocked } from './userBlock';
import { wantsOwnPin } from './wantsOwnPin';

const NOTICE_DELAY = 3000;
const SESSION_ENDS = new Set(['TOKEN_EXPIRED', 'DISCONNECTED']);

interface FailedCall {
  /** As it was typed. */
  pin?: string;
  /** Its PIN is not that of the money account: refused, it says nothing about that one. */
  hasOtherPin?: boolean;
  /** The customer has signed out since, or changed the line: what is wrong with that account is no news for this one. */
  isForgotten?: boolean;
}

/** Turns whatever went wrong with a call into what its page is told, and tells the app what concerns all of it. */
export class FailureHandler {
  #disconnectDialogShown = false;
  #disconnect = oneAtATime(() => this.events.sessionRefused());
  #checkVersion = oneAtATime(() => this.events.appOutdated());

  constructor(
    private readonly storeData: StoreData,
    private readonly events: BackendEvents,
  ) {}

  /** Names the session that a call belongs to; nothing when nobody is signed in. */
  get session(): string | undefined {
    return isSignedIn.in(this.storeData) ? String(accessToken.in(this.storeData)) : undefined;
  }

  async handleError(failure: unknown, session: string | undefined, call: FailedCall = {}): Promise<ApiError> {
    if (failure instanceof NoAnswer) {
      noteLostCall();
      return missingAnswer();
    }
    if (failure instanceof TooLate) {
      return apiError(`CODE:TOKEN_EXPIRED;MESSAGE:${translate('TOKEN_EXPIRED')}`, 401);
    }
    if (failure instanceof Breakdown) {
      return new ApiError(translate('ERROR_WITH_EMOJI'), failure.statusNumber, undefined, true);
    }
    if (failure instanceof Refusal) return this.#explainRefusal(failure, session, call);
    debugLog('A call failed by our own fault', failure);
    return new ApiError(translate('ERROR_WITH_EMOJI'), 500, undefined, true);
  }

  async #explainRefusal(refusal: Refusal, session: string | undefined, call: FailedCall): Promise<ApiError> {
    const status = refusal.statusNumber;
    // That one comes from a web server before the back end, in words for nobody: another try would not help.
    const tooLarge = status === 413 ? translate('ERROR_TOO_LARGE') : undefined;
    const text = tooLarge ?? refusal.text ?? translate('ERROR_WITH_EMOJI');
    // An answer to an earlier session's call must not end the present one.
    const isPresent = session !== undefined && session === this.session;

    if (!call.isForgotten) await this.#heedAccount(text, call);
    if (text.includes('CODE:TOKEN_EXPIRED')) {
      if (isPresent) await this.#disconnect();
      return apiError(text, status);
    }
    if (status === 800) await this.#checkVersion();
    if (refusal.status === 'METHOD_NOT_ALLOWED') return new ApiError(translate('ERROR_WITH_EMOJI'), 500);
    if (!/401|403/.test(String(refusal.status))) return apiError(text, status);

    const code = codeOf(text);
    if (isPresent && code && SESSION_ENDS.has(code)) this.#announceEnd(session, code);
    return apiError(`CODE:ACCESS_DENIED;MESSAGE:${text}`, status, code);
  }

  /** What the app does about it never changes what the failed call's page is told. */
  async #heedAccount(text: string, { pin, hasOtherPin }: FailedCall): Promise<void> {
    if (text.includes('USER_BLOCKED')) {
      setUserBlocked(this.storeData, true);
      await attempt(() => this.events.userBlocked());
    }
    if (isWrongPin(text) && !hasOtherPin) await attempt(() => this.events.pinRefused(pin));
    if (wantsOwnPin(text)) await attempt(() => this.events.ownPinWanted(text, hasOtherPin ? undefined : pin));
  }

  /** However many calls fail together, the customer reads one notice. */
  #announceEnd(session: string, code: string): void {
    if (this.#disconnectDialogShown) return;
    this.#disconnectDialogShown = true;
    setTimeout(async () => {
      if (this.session === session) await attempt(() => this.events.sessionExpired(code));
      this.#disconnectDialogShown = false;
    }, NOTICE_DELAY);
  }
}

function apiError(text: string, status: number, code = codeOf(text)): ApiError {
  return new ApiError(text, status, code);
}

function codeOf(text: string): string | undefined {
  return readRefusal(text).codes[0];
}
