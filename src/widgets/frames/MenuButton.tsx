import { translate } from '../../core/translations/translate';
import { HeaderButton } from './HeaderButton';
import { openSideMenu } from './openSideMenu';

/** Leads from every page of the bottom bar to the app's menu. */
export function MenuButton() {
  return <HeaderButton icon="menu" label={translate('MENU')} onTap={openSideMenu} />;
}
