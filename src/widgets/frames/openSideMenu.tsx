import type { Layer } from '../../core/navigation/PageStack';
import { translate } from '../../core/translations/translate';
import { openPanel } from '../sheets/openPanel';
import { frameHooks } from './frameHooks';

/** Slides the app's menu in over the page. */
export function openSideMenu(): Layer {
  return openPanel(() => frameHooks.sideMenu(), { placement: 'side', label: translate('MENU') });
}
