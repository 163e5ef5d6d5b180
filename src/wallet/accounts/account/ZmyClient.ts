import { isRecord } from '../readRows';

/** What the back end tells about a number's money account. */
export interface ZmyClient {
  isZmyClient: boolean;
  isBlocked: boolean;
  isMerchant?: boolean;
  /** "USER_BLOCKED" for an account that its owner may unblock. */
  status: string;
  firstName: string;
  lastName: string;
}

export function readZmyClient(answer: unknown): ZmyClient {
  if (!isRecord(answer) || typeof answer.isZmyClient !== 'boolean') {
    throw new TypeError('The answer does not say whether the number has a money account');
  }
  const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
  return {
    isZmyClient: answer.isZmyClient,
    isBlocked: answer.isBlocked === true,
    isMerchant: typeof answer.isMarchand === 'boolean' ? answer.isMarchand : undefined,
    status: textOf(answer.status),
    firstName: textOf(answer.firstName),
    lastName: textOf(answer.lastName),
  };
}
