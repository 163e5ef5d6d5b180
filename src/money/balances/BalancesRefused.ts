import { ApiError } from '../../backend/ApiError';

/** The back end shows no balances: the PIN is wrong or has to be changed, or the account is blocked. */
export class BalancesRefused extends ApiError {
  constructor(reason: string) {
    super(reason, 200);
  }
}
