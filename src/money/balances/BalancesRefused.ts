import { ApiError } from '../../backend/ApiError';

/** The back end shows no balances: the PIN is wrong or has to be changed, or the account is blocked. */
export class BalancesRefused extends ApiError {
  /** Out of the sight of logs. */
  readonly #pin;

  constructor(reason: string, pin = '') {
    super(reason, 200);
    this.#pin = pin;
  }

  /** With which they have been asked for, as it was typed. */
  get pin(): string {
    return this.#pin;
  }
}
