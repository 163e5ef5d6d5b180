import { ApiError } from '../../backend/ApiError';

/** The back end shows no balances: the PIN is wrong or has to be changed, or the account is blocked. */
export class BalancesRefused extends ApiError {
  constructor(reason: string) {
    super(reason, 200);
  }
}

/** The PIN was right, but it is the operator's: the customer has to choose one first. */
export function wantsOwnPin(reason: string): boolean {
  return /MUST_CHANGE_PIN|CODE:00359/.test(reason);
}
