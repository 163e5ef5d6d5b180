import { container } from '../../../core/Container';
import { UserService } from '../../../session/UserService';

/** After a change: the back end knows of it, and the app's copy of the customer's record follows. */
export async function keepNumbers(numbers: readonly string[]): Promise<void> {
  const users = container.get(UserService);
  users.updateUser({ info: { ...users.currentUser.info, numbers } });
  await users.keepUser();
}
