import { translate } from '../core/translations/translate';
import { followOutsideLink } from '../widgets/dialogs/followOutsideLink';
import { showMessageSheet } from '../widgets/sheets/showMessageSheet';
import type { LandingMessage } from './PushNotification';

export async function showLandingMessage({ title, body, action, link }: LandingMessage): Promise<void> {
  const follows = await showMessageSheet(body, {
    title,
    okLabel: action,
    cancelLabel: translate('CLOSE'),
    buttons: action && link ? 'both' : 'back',
  });
  if (follows && link) await followOutsideLink(link);
}
