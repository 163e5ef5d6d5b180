import { openSelfRegistration } from './openSelfRegistration';
import { wantsMoneyAccount } from './wantsMoneyAccount';

/** Tells a customer that there is no money account yet, and leads whoever wants one to where it is opened. */
export async function proposeMoneyAccount(): Promise<void> {
  if (await wantsMoneyAccount()) await openSelfRegistration();
}
