import { configValue } from '../../backend/configValue';
import { mayOpenService } from '../../catalogue/openService';
import { goHome, openRoute } from '../../core/navigation/navigation';

const REGISTRATION = '/account/zmy/self?action=som';
export const OLDER_REGISTRATION = '/self-som?action=som';

/** Leads to where a money account is opened. False when the operator has closed that service: nothing opens then. */
export async function openSelfRegistration(
  open: (address: string) => Promise<unknown> = openRoute,
): Promise<boolean> {
  const address = configValue('SELF_REDIRECTION_URL', 'text', REGISTRATION) || OLDER_REGISTRATION;
  if (!(await mayOpenService(address))) return false;
  void open(address);
  return true;
}

/** For somebody who is signing in: back from there must lead home, not to the login page. */
export async function openOverHome(address: string): Promise<void> {
  await goHome();
  void openRoute(address);
}
