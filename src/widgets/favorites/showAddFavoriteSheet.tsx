import { signal } from '@preact/signals';
import { translate } from '../../core/translations/translate';
import { isBlankText } from '../../core/values/hasLength';
import { AppTextField } from '../fields/AppTextField';
import { ConfirmEnabledFlag } from '../sheets/ConfirmEnabledFlag';
import { showAppBottomSheet } from '../sheets/showAppBottomSheet';
import type { FavoriteItem } from './FavoriteItem';
import { keepFavorite } from './keepFavorite';
import styles from './showAddFavoriteSheet.module.css';

interface NewFavorite {
  key: FavoriteItem['key'];
  /** A proposal; the customer may change it. */
  value?: string;
  name?: string;
  /** For a value that nobody can read, such as that of a QR code: only the name is asked. */
  hidesValue?: boolean;
}

/** Keeps something under a name of the customer's choice. Answers whether it was kept. */
export async function showAddFavoriteSheet(favorite: NewFavorite): Promise<boolean> {
  const name = signal(favorite.name ?? '');
  const value = signal(favorite.value ?? '');
  const confirmFlag = new ConfirmEnabledFlag();
  const check = () => confirmFlag.setConfirmDisabled(isBlankText(name.value) || isBlankText(value.value));
  check();

  const title = translate('FAVORITE.ADD');
  const isWanted = await showAppBottomSheet(
    <div class={styles.form}>
      <h2>{title}</h2>
      <AppTextField label={translate('FAVORITE.NAME')} value={name} onChange={check} required autoFocus />
      {!favorite.hidesValue && (
        <AppTextField label={translate('FAVORITE.CODE')} value={value} onChange={check} required />
      )}
    </div>,
    { confirmFlag, label: title, okLabel: translate('FAVORITE.SAVE'), cancelLabel: translate('CANCEL') },
  );
  if (!isWanted) return false;
  return keepFavorite({ key: favorite.key, name: name.value.trim(), value: value.value.trim() });
}
