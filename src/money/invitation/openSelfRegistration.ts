import { configValue } from '../../backend/configValue';
import { mayOpen } from '../../catalogue/openService';
import { goHome } from '../../core/navigation/navigation';
import { followOutsideLink } from '../../widgets/dialogs/followOutsideLink';

const REGISTRATION = '/account/zmy/self?action=som';
export const OLDER_REGISTRATION = '/self-som?action=som';

/**
 * Leads to where a money account is opened. False when the operator has closed that service: nothing opens then. The
 * customer is told whatever keeps it from opening.
 */
export async function openSelfRegistration(
  open: (address: string) => Promise<unknown> = followOutsideLink,
): Promise<boolean> {
  const address = configValue('SELF_REDIRECTION_URL', 'text', REGISTRATION) || OLDER_REGISTRATION;
  if (!(await mayOpen(address))) return false;
  void open(address);
  return true;
}

/** For somebody who is signing in: back from there must lead home, not to the login page. */
export async function openOverHome(address: string): Promise<void> {
  await goHome();
  void followOutsideLink(address);
}
