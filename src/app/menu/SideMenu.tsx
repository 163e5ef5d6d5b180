import { AccountScaffold } from '../../account/frame/AccountScaffold';
import { SideMenuEntries } from '../../catalogue/menus/SideMenuEntries';

/** Slides in over every page of the app's main places. */
export function SideMenu() {
  return (
    <AccountScaffold showBiometrics>
      <SideMenuEntries />
    </AccountScaffold>
  );
}
