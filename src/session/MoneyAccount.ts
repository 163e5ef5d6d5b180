/**
 * What signing in and the account pages need of the customer's money account. The wallet rooms lie above them:
 * `app/` binds their implementation under this name.
 */
export abstract class MoneyAccount {
  /** Brings the customer's record into `UserService` and the store. Never fails. */
  abstract loadUserProfile(): Promise<void>;

  /** Learns whether the number has a money account ("hasNotZmy") and whether that is closed ("isBlocked"). Never fails. */
  abstract checkClientZmyState(msisdn: string): Promise<unknown>;

  /** Invites somebody without a money account to open one. True when that has led to another page. */
  abstract offerMoneyAccount(): Promise<boolean>;

  abstract hasNoZmyAccount(): boolean;

  /** Whether the back end wants the customer told of a block at once: with the bare word, the first refusal tells of it. */
  abstract isBlockNews(): boolean;

  abstract setHasNotZmy(isMissing: boolean): Promise<void>;

  /** Brings the live value "clientBlockingState" up to date. Never fails. */
  abstract refreshClientBlockingState(): Promise<void>;

  /** Brings the grade of the account into the customer's profile. Never fails. */
  abstract loadUserGrade(): Promise<void>;
}
