import { NavDirection } from '../../core/navigation/Navigator';
import { showRoute } from '../../core/navigation/navigation';
import { oneAtATime } from '../../core/oneAtATime';
import { translate } from '../../core/translations/translate';
import { AppImage } from '../../widgets/images/AppImage';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import styles from './showBlockedUserDialog.module.css';

/** However many calls are refused together, one sheet offers the way out. */
export const showBlockedUserDialog = oneAtATime(async () => {
  const wantsOut = await showAppBottomSheet(
    <div class={styles.message}>
      <AppImage source="assets/v1/svg/yondo_user-blocked.svg" height={120} />
      <p>{translate('TRANSFERT_PAGE.YOU_VE_BEEN_BLOCKED')}</p>
    </div>,
    { okLabel: translate('UNBLOCK'), cancelLabel: translate('CLOSE') },
  );
  if (wantsOut) await showRoute('/account/zmy/unlock-account', { direction: NavDirection.ROOT });
});
