import { ApiError } from '../../backend/ApiError';

const NO_MONEY_ACCOUNT = '99033;';

/** The money platform's answer about a number that has no account. Another text may stand before it. */
export function isAboutMissingAccount(error: unknown): boolean {
  return error instanceof ApiError && error.message.includes(NO_MONEY_ACCOUNT);
}
