import type { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { setUserBlocked } from '../../backend/userBlock';
import { attempt } from '../../core/attempt';
import { customerClass } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { Kept } from '../../core/Kept';
import type { StoreData } from '../../core/StoreData';
import { fieldsOf, isRecord, textOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import type { UserProfile } from '../UserProfile';
import type { UserService } from '../UserService';
import { userProfileToJson } from '../userProfileToJson';
import { fetchAttachedNumbers, fetchFullData } from './fetchFullData';
import { hasNoZmyAccount } from './hasNoZmyAccount';
import { isAboutMissingAccount } from './isAboutMissingAccount';
import {
  isAccountClosed,
  isAccountMissing,
  isAccountMissingNow,
  isAccountUnchecked,
  isMerchant,
} from './moneyState';
import { noteOpenAccount } from './noteOpenAccount';
import { readZmyClient, type ZmyClient } from './ZmyClient';

/** As the back end knows the customer, for published pages. */
const lastRecord = new Kept('currentUser', (stored) => (isRecord(stored) ? stored : undefined));

/** Off while nobody has said which other lines the customer has. */
const areLinesKnown = new Kept('areLinesKnown', (stored) => stored !== false);

const BLOCKED = 'USER_BLOCKED';

/** A stranger is somebody of whom the money platform has never heard. */
export type InviteToZmy = (whom: 'customer' | 'stranger') => Promise<boolean>;

/** Whether the customer has a money account, in which state it is, and whose it is. */
export class ZmyAccount {
  /** The money platform has heard of the number, even if it has no account there. */
  #isKnown = false;
  #isBlockNews = false;
  /** The line whose record is on its way. */
  #recordAwaited: string | undefined;

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly users: UserService,
    /** Leads up to the rooms where an account is opened. */
    private readonly invite: InviteToZmy,
  ) {}

  hasNoZmyAccount(): boolean {
    return hasNoZmyAccount(this.storeData);
  }

  async setHasNotZmy(isMissing: boolean): Promise<void> {
    isAccountMissingNow.set(this.storeData, isMissing);
    await this.storeData.keepForCustomer(isAccountMissing.as(isMissing));
  }

  async checkZmyClient(msisdn: string): Promise<ZmyClient> {
    return readZmyClient(await this.api.getJson('/wallet-manager/zmy/is-client', { query: { msisdn } }));
  }

  async getGrade(): Promise<string | null> {
    return textOf(fieldsOf(await this.api.getJson('/wallet-manager/get-grade')).grade) ?? null;
  }

  /** Brings the customer's record. Each step stands alone: one that fails leaves what was known before. */
  async loadUserProfile(): Promise<void> {
    const record = attempt(() => this.#loadRecord());
    await Promise.all([
      record,
      configValue('STATE_GET_USER_GRADE', 'boolean', true) && this.loadUserGrade(record),
      configValue('ENABLED_MERCHANT_PROFIL', 'boolean', false) && attempt(() => this.#loadMerchantState()),
    ]);
  }

  /** A weak network may have held it back at the sign-in, or a part: without it nobody has a name here, nor other lines. */
  async loadMissingProfile(): Promise<void> {
    const isAwaited = this.#recordAwaited === this.storeData.ownNumber;
    const isWhole = lastRecord.in(this.storeData) && areLinesKnown.in(this.storeData);
    if (!isAwaited && !isWhole) await this.loadUserProfile();
  }

  /** What comes with the customer's record would replace the grade: it is taken after that. */
  async loadUserGrade(record?: Promise<void>): Promise<void> {
    const { ownNumber } = this.storeData;
    await attempt(async () => {
      const zmyGrade = await this.getGrade();
      await record;
      if (!this.#isStillOn(ownNumber)) return;
      this.users.updateUser({ zmyGrade });
      await this.users.keepUser();
    });
  }

  /** For a number that has just become the customer's. */
  async checkClientZmyState(msisdn: string): Promise<void> {
    try {
      this.#isKnown = false;
      this.#isBlockNews = false;
      const client = await this.checkZmyClient(msisdn);
      this.#isKnown = true;
      // All at once: while the phone writes, another line may come into use.
      await Promise.all([
        this.storeData.keepForCustomer({
          ...isMerchant.as(client.isMerchant ?? isMerchant.in(this.storeData)),
          ...isAccountClosed.as(client.isBlocked),
          ...isAccountUnchecked.as(false),
        }),
        this.setHasNotZmy(!client.isZmyClient),
        this.#setBlocked(client.status),
      ]);
    } catch (error) {
      debugLog('The state of the money account is unknown', error);
      if (!isAboutMissingAccount(error)) return;
      await this.storeData.keepForCustomer(isAccountUnchecked.as(false));
      await this.setHasNotZmy(true);
    }
  }

  /** Whether the back end wants the customer told of a block at once: with the bare word, the first refusal tells of it. */
  isBlockNews(): boolean {
    return this.#isBlockNews;
  }

  /** Invites somebody without a money account to open one. True when that has led to another page. */
  async offerMoneyAccount(): Promise<boolean> {
    return this.invite(this.#isKnown ? 'customer' : 'stranger');
  }

  /** For a registration form: whether the customer has a money account by now. Nothing when nobody says so. */
  async checkRegistrantZmyState(msisdn: string): Promise<boolean | undefined> {
    try {
      const { isZmyClient } = await this.checkZmyClient(msisdn);
      await this.setHasNotZmy(!isZmyClient);
      return isZmyClient;
    } catch (error) {
      debugLog('The state of the money account is unknown', error);
      if (!isAboutMissingAccount(error)) return undefined;
      await this.setHasNotZmy(true);
      return false;
    }
  }

  /** The account page asks anew, as the customer may have unblocked the account elsewhere. */
  async refreshClientBlockingState(): Promise<void> {
    await attempt(async () => {
      const { status } = await this.checkZmyClient(this.storeData.ownNumber);
      await this.#setBlocked(status);
    });
  }

  async #loadRecord(): Promise<void> {
    const { ownNumber } = this.storeData;
    this.#recordAwaited = ownNumber;
    try {
      const lines = fetchAttachedNumbers(this.api);
      const record = await fetchFullData(this.api, ownNumber);
      // Without the other lines it still has the customer's name.
      const soon = await inTime(lines);
      if (this.#isStillOn(ownNumber)) await this.#takeRecord(record, soon);
      if (soon === undefined) void this.#takeLateLines(ownNumber, lines);
    } finally {
      if (this.#recordAwaited === ownNumber) this.#recordAwaited = undefined;
    }
  }

  /** The class counts where the sign-in has told none. Lines that were known stay until the back end has told all of them. */
  async #takeRecord(record: UserProfile, lines: readonly string[] | null | undefined): Promise<void> {
    const known = [...record.info.numbers, ...this.users.currentUser.info.numbers];
    const profile = { ...record, info: { ...record.info, numbers: lines ?? [...new Set(known)] } };
    const { msisdn: _ownNumberStays, ...rest } = profile;
    const ownClass = customerClass.in(this.storeData) ?? profile.class;
    this.users.updateUser({ ...rest, class: ownClass });
    await this.users.keepUser({
      ...lastRecord.as(userProfileToJson(profile)),
      ...areLinesKnown.as(lines !== undefined),
      ...customerClass.as(ownClass),
    });
  }

  async #takeLateLines(ownNumber: string, lines: ReturnType<typeof fetchAttachedNumbers>): Promise<void> {
    const known = this.users.currentUser.info.numbers;
    const numbers = await lines;
    const { info } = this.users.currentUser;
    // A line that has been attached meanwhile may be missing there: the next visit asks again.
    if (!numbers || !this.#isStillOn(ownNumber) || info.numbers !== known) return;
    this.users.updateUser({ info: { ...info, numbers } });
    await this.users.keepUser(areLinesKnown.as(true));
  }

  /** A record is worth having without some of its parts, also without those that came too late for its line. */
  #isStillOn(msisdn: string): boolean {
    return this.storeData.ownNumber === msisdn;
  }

  async #loadMerchantState(): Promise<void> {
    const client = await this.checkZmyClient(this.storeData.ownNumber);
    await this.storeData.keepForCustomer(isMerchant.as(client.isMerchant ?? null));
  }

  async #setBlocked(status: string): Promise<void> {
    const isBlocked = status.includes(BLOCKED);
    this.#isBlockNews = isBlocked && status !== BLOCKED;
    if (isBlocked) setUserBlocked(this.storeData, true);
    else await noteOpenAccount(this.storeData);
  }
}
