import { computed, signal } from '@preact/signals';
import type { ApiClient } from '../../backend/ApiClient';
import { isOpenEnd } from '../../backend/ApiError';
import { configValue } from '../../backend/configValue';
import { RepeatableCall } from '../../backend/RepeatableCall';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import { isUserBlocked } from '../../backend/userBlock';
import { wordsOf } from '../../backend/wordsOf';
import { debugLog } from '../../core/debugLog';
import { NavDirection } from '../../core/navigation/Navigator';
import { goHome, openRoute } from '../../core/navigation/navigation';
import type { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { inTime } from '../../core/values/inTime';
import { runAfterDelay } from '../../core/values/runAfterDelay';
import { logout } from '../../session/logout';
import { wrongProofs } from '../../session/moneyAccount/moneyState';
import { noteOpenAccount } from '../../session/moneyAccount/noteOpenAccount';
import type { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { whileAsking } from '../../widgets/wait/whileAsking';
import { IdentityQuestions } from './IdentityQuestions';

const TRIES = 2;
const IMPOSSIBLE = 'SERVICES_NAME.IMPOSSIBLE_TO_UNBLOCK_YOU';
const SUCCESS = new Set<unknown>(['Success', 'Succes']);

/** Lets a customer whose account was blocked by wrong PINs open it again, by proving who he or she is. */
export class Unblocking {
  readonly questions = new IdentityQuestions();
  readonly #call = new RepeatableCall();
  /** Why the account can't be unblocked here and now. */
  readonly problem = signal<string | null>(null);
  /** Whoever follows a link may have nothing to unblock. */
  readonly isOpen = signal(false);
  /** There was no answer: another try may bring the questions. */
  isUnanswered = false;
  /** Closing the page gives no new ones: whoever has found the phone could try on and on. */
  readonly triesLeft = computed(() => TRIES - wrongProofs.in(this.storeData));

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly account: Pick<ZmyAccount, 'checkZmyClient'>,
  ) {}

  readonly maySubmit = computed(() => this.questions.isComplete.value && this.triesLeft.value > 0);

  async unbarClientInfo(): Promise<void> {
    // A value that has not come yet is fetched by being read: by the end of the questions it's there.
    mustSignInAgain();
    this.problem.value = null;
    this.isUnanswered = false;
    let reason = translate(IMPOSSIBLE);
    try {
      const info = this.api.getJson('/wallet-manager/unbar/info');
      // They may be refused because there is nothing to unblock.
      info.catch(() => {});
      const needed = await whileAsking(async () => !(await this.#isAccountOpen()) && { info: await info });
      this.isOpen.value = !needed;
      if (!needed) return;
      this.questions.propose(needed.info);
    } catch (error) {
      reason = reasonOf(error, 'UNBLOCKING_ACCOUNT', IMPOSSIBLE);
      this.isUnanswered = isOpenEnd(error);
    }
    if (!this.questions.asked.value.length) this.problem.value = reason;
    else if (this.triesLeft.value <= 0) this.problem.value = translate(IMPOSSIBLE);
  }

  async unbarClient(): Promise<void> {
    const body = {
      msisdn: this.storeData.ownNumber,
      ...this.questions.toJson(),
      appliSource: 'zms',
      blockSms: 'NONE',
    };
    const result = await whileWaiting(
      () => this.#call.send(this.api, JSON.stringify(body), () => ({ path: '/wallet-manager/unbar', body })),
      translate('TRANSACTION_LOADING'),
    );
    const failure = result.outcome === 'refused' ? result.error : undefined;
    const said = result.outcome === 'refused' ? undefined : wordsOf(result.answer);
    if (SUCCESS.has(said)) return this.#finish();
    // The welcome page has told why.
    if (failure?.code === 'TOKEN_EXPIRED') return;
    if (failure) trackEvent('failed_unblock_zmy_account', { message: failure.message });
    // Nobody has judged the answers of somebody without a connection.
    if (said || failure?.status) await this.#countWrongTry();
    else await showErrorDialog(translate('ERROR_WHILE_OPERATION'));
  }

  /** Only where the back end says so: a refused PIN has told better, and without an answer the questions are asked. */
  async #isAccountOpen(): Promise<boolean> {
    if (isUserBlocked(this.storeData)) return false;
    try {
      const client = await inTime(this.account.checkZmyClient(this.storeData.ownNumber));
      return client?.isZmyClient === true && !client.isBlocked && !client.status.includes('BLOCKED');
    } catch (error) {
      debugLog('Nobody knows whether the account is blocked', error);
      return false;
    }
  }

  async #finish(): Promise<void> {
    await noteOpenAccount(this.storeData);
    trackEvent('unblock_zmy_account');
    if (mustSignInAgain()) return logout();
    const wantsNewPin = await showSuccessDialog(
      translate('UNBLOCKING_ACCOUNT.YOU_VE_BEEN_SUCCESSFULLY_UNBLOCK'),
      { okLabel: translate('UNBLOCKING_ACCOUNT.REINITIALIZE'), showReceiptHint: false },
    );
    if (wantsNewPin) void openRoute('/account/zmy/change-pin', { direction: NavDirection.REPLACE });
    else await runAfterDelay(goHome, 500);
  }

  async #countWrongTry(): Promise<void> {
    await this.storeData.keepForCustomer(wrongProofs.as(TRIES - this.triesLeft.value + 1));
    const left = this.triesLeft.value;
    if (left > 0) {
      await showErrorDialog(translate('UNBLOCKING_ACCOUNT.UNBARING_FAIL', { params: { x: left } }));
      return;
    }
    await showErrorDialog(translate('UNBLOCKING_ACCOUNT.UNBARING_NOT_AIVAILBLE'));
    this.problem.value = translate(IMPOSSIBLE);
  }
}

function mustSignInAgain(): boolean {
  return configValue('ENABLE_CONFORMITY_DISCONNECTION', 'boolean', false);
}
