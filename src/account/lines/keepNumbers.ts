import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { fetchAttachedNumbers } from '../../session/moneyAccount/fetchFullData';
import { UserService } from '../../session/UserService';

/** After a change: the back end knows of it, and the app's copy of the customer's record follows. */
export async function keepNumbers(numbers: readonly string[]): Promise<void> {
  const users = container.get(UserService);
  users.updateUser({ info: { ...users.currentUser.info, numbers } });
  await users.keepUser();
}

/** What the back end has now, after a change whose answer may have been lost. Nothing when it doesn't say. */
export async function readNumbers(): Promise<readonly string[] | null | undefined> {
  const numbers = await fetchAttachedNumbers(container.get(ApiClient));
  if (numbers) await keepNumbers(numbers);
  return numbers;
}
