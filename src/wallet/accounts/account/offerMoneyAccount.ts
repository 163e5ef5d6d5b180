import { configValue } from '../../../backend/configValue';
import { NavDirection } from '../../../core/navigation/Navigator';
import { openRoute } from '../../../core/navigation/navigation';
import { logoutQuietly, openWelcome } from '../../../session/logout';
import { wantsMoneyAccount } from './wantsMoneyAccount';

/**
 * Invites somebody who signs in without a money account to open one. True when that has led to another page;
 * false lets the sign-in go on.
 */
export async function offerMoneyAccount(customerClass: string): Promise<boolean> {
  if (await wantsMoneyAccount()) {
    // Alone on the stack: back from here must not lead a signed-in customer to the login page.
    void openRoute('/self-som?action=som', { direction: NavDirection.REPLACE_ALL });
    return true;
  }
  if (mayUseAppWithoutAccount(customerClass)) return false;
  await logoutQuietly();
  await openWelcome();
  return true;
}

function mayUseAppWithoutAccount(customerClass: string): boolean {
  return (
    customerClass === configValue('CLASSIFY', 'text', 'CQL') &&
    configValue('GO_TO_HOME_FOR_OTT_HASNOTZMY', 'boolean', true)
  );
}
