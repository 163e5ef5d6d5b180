import { fieldsOf, isTrue, textOf } from '../../core/values/fieldReaders';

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
  const { isZmyClient, isBlocked, isMarchand, status, firstName, lastName } = fieldsOf(answer);
  if (typeof isZmyClient !== 'boolean') {
    throw new TypeError('The answer does not say whether the number has a money account');
  }
  return {
    isZmyClient,
    isBlocked: isTrue(isBlocked),
    isMerchant: typeof isMarchand === 'boolean' ? isMarchand : undefined,
    status: textOf(status) ?? '',
    firstName: textOf(firstName) ?? '',
    lastName: textOf(lastName) ?? '',
  };
}
