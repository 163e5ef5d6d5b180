import { signal } from '@preact/signals';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { isBlankText } from '../../core/values/hasLength';
import { FavoritesRepository } from '../../widgets/favorites/FavoritesRepository';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { ConfirmEnabledFlag } from '../../widgets/sheets/ConfirmEnabledFlag';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { showSuccessToast } from '../../widgets/toasts/showSuccessToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import styles from './showAddFavoriteSheet.module.css';

/** Codes that were paid to come back where merchants are paid. */
const FAVORITES_KEY = 'FAVS.SERVICE.MERCHANTS';

/** Keeps a code under a name of the customer's choice. */
export async function showAddFavoriteSheet(code: string): Promise<void> {
  const name = signal('');
  const value = signal(code);
  const confirmFlag = new ConfirmEnabledFlag();
  const check = () => confirmFlag.setConfirmDisabled(isBlankText(name.value) || isBlankText(value.value));
  check();

  const title = translate('RECAP_PAGE.ADD_TO_FAVORITE');
  const isWanted = await showAppBottomSheet(
    <div class={styles.form}>
      <h2>{title}</h2>
      <AppTextField label={translate('RECAP_PAGE.NAME')} value={name} onChange={check} required autoFocus />
      <AppTextField label={translate('RECAP_PAGE.CODE')} value={value} onChange={check} required />
    </div>,
    { confirmFlag, label: title, okLabel: translate('RECAP_PAGE.SAVE'), cancelLabel: translate('CANCEL') },
  );
  if (!isWanted) return;

  const item = { key: FAVORITES_KEY, name: name.value.trim(), value: value.value.trim() };
  try {
    await whileWaiting(() => container.get(FavoritesRepository).addFavorite(item));
    showSuccessToast(translate('RECAP_PAGE.FAVORITE_SAVED'));
  } catch (error) {
    debugLog('A favourite could not be saved', error);
    showErrorToast(translate('RECAP_PAGE.FAVORITE_FAILED'));
  }
}
