import type { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { debugLog } from '../../../core/debugLog';
import type { StoreData } from '../../../core/StoreData';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { attempt } from '../../../session/attempt';
import { isAboutMissingAccount } from '../../../session/isAboutMissingAccount';
import { MoneyAccount } from '../../../session/MoneyAccount';
import type { UserService } from '../../../session/UserService';
import { userProfileToJson } from '../../../session/userProfileToJson';
import { fetchFullData } from './fetchFullData';
import { hasNoZmyAccount } from './hasNoZmyAccount';
import { readZmyClient, type ZmyClient } from './ZmyClient';

const BLOCKED = 'USER_BLOCKED';

/** Whether the customer has a money account, in which state it is, and whose it is. */
export class ZmyAccount extends MoneyAccount {
  /** The money platform has heard of the number, even if it has no account there. */
  #isKnown = false;
  #isBlockNews = false;

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly users: UserService,
  ) {
    super();
  }

  hasNoZmyAccount(): boolean {
    return hasNoZmyAccount(this.storeData);
  }

  async setHasNotZmy(isMissing: boolean): Promise<void> {
    this.storeData.liveState.setLiveValue('hasNotZmy', isMissing);
    await this.storeData.keepForCustomer({ hasNotZmy: isMissing });
  }

  async checkZmyClient(msisdn: string): Promise<ZmyClient> {
    return readZmyClient(await this.api.getJson('/wallet-manager/zmy/is-client', { query: { msisdn } }));
  }

  async getGrade(): Promise<string | null> {
    return textOf(fieldsOf(await this.api.getJson('/wallet-manager/get-grade')).grade) ?? null;
  }

  /** Each step stands alone: one that fails leaves what was known before. */
  async loadUserProfile(): Promise<void> {
    const record = attempt(() => this.#loadRecord());
    await Promise.all([
      record,
      configValue('STATE_GET_USER_GRADE', 'boolean', true) && this.loadUserGrade(record),
      configValue('ENABLED_MERCHANT_PROFIL', 'boolean', false) && attempt(() => this.#loadMerchantState()),
    ]);
  }

  /** What comes with the customer's record would replace the grade: it is taken after that. */
  async loadUserGrade(record?: Promise<void>): Promise<void> {
    await attempt(async () => {
      const zmyGrade = await this.getGrade();
      await record;
      this.users.updateUser({ zmyGrade });
      await this.users.keepUser();
    });
  }

  /** For a number that has just become the customer's. True when it turned out to have no money account. */
  async checkClientZmyState(msisdn: string): Promise<boolean> {
    try {
      this.#isKnown = false;
      this.#isBlockNews = false;
      const client = await this.checkZmyClient(msisdn);
      this.#isKnown = true;
      const isMerchant = client.isMerchant ?? this.storeData.data.isMarchand;
      await this.storeData.keepForCustomer({ isMarchand: isMerchant, isBlocked: client.isBlocked });
      await this.setHasNotZmy(!client.isZmyClient);
      this.#setBlocked(client.status);
      return !client.isZmyClient;
    } catch (error) {
      debugLog('The state of the money account is unknown', error);
      if (isAboutMissingAccount(error)) await this.setHasNotZmy(true);
      return false;
    }
  }

  isBlockNews(): boolean {
    return this.#isBlockNews;
  }

  async offerMoneyAccount(): Promise<boolean> {
    const { inviteCustomer, inviteStranger } = await import('./offerMoneyAccount');
    return this.#isKnown ? inviteCustomer(this.storeData) : inviteStranger(this.storeData);
  }

  /** For a registration form. True when the customer has a money account already, as far as anybody knows. */
  async checkRegistrantZmyState(msisdn: string): Promise<boolean> {
    try {
      const { isZmyClient } = await this.checkZmyClient(msisdn);
      await this.setHasNotZmy(!isZmyClient);
    } catch (error) {
      debugLog('The state of the money account is unknown', error);
      if (isAboutMissingAccount(error)) await this.setHasNotZmy(true);
    }
    return !this.hasNoZmyAccount();
  }

  /** The account page asks anew, as the customer may have unblocked the account elsewhere. */
  async refreshClientBlockingState(): Promise<void> {
    await attempt(async () => {
      const { status } = await this.checkZmyClient(this.storeData.ownNumber);
      // Who has failed to open it here may try again the next time.
      if (!status.includes(BLOCKED)) await this.storeData.keepForCustomer({ wrongProofs: 0 });
      this.#setBlocked(status);
    });
  }

  async #loadRecord(): Promise<void> {
    const profile = await fetchFullData(this.api, this.storeData.ownNumber);
    const { msisdn: _ownNumberStays, ...rest } = profile;
    this.users.updateUser(rest);
    await this.storeData.keepForCustomer({ currentUser: userProfileToJson(profile) });
    await this.users.keepUser();
  }

  async #loadMerchantState(): Promise<void> {
    const { isMerchant } = await this.checkZmyClient(this.storeData.ownNumber);
    await this.storeData.keepForCustomer({ isMarchand: isMerchant ?? null });
  }

  #setBlocked(status: string): void {
    const isBlocked = status.includes(BLOCKED);
    this.storeData.liveState.setLiveValue('clientBlockingState', isBlocked ? BLOCKED : '');
    this.#isBlockNews = isBlocked && status !== BLOCKED;
  }
}
