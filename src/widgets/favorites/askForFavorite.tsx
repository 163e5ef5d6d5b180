import { signal } from '@preact/signals';
import { translate } from '../../core/translations/translate';
import { isBlankText } from '../../core/values/hasLength';
import { isMobile } from '../../core/values/phoneNumber';
import { spacedNumber } from '../../core/values/spacedNumber';
import { AppTextField } from '../fields/AppTextField';
import { ConfirmEnabledFlag } from '../sheets/ConfirmEnabledFlag';
import { showAppBottomSheet } from '../sheets/showAppBottomSheet';
import styles from './askForFavorite.module.css';
import type { FavoriteItem } from './FavoriteItem';

interface FavoriteQuestion {
  title: string;
  /** Proposals; the customer may change them. */
  name?: string;
  value?: string;
  /** One that exists already stays, and one that nobody can read, such as that of a QR code, isn't even shown. */
  valueIs?: 'fixed' | 'hidden';
}

/** Asks what a favourite is called, and what it is. Nothing when the customer leaves it. */
export async function askForFavorite(
  question: FavoriteQuestion,
): Promise<Pick<FavoriteItem, 'name' | 'value'> | undefined> {
  const { title, valueIs } = question;
  const name = signal(question.name ?? '');
  const value = signal(question.value ?? '');
  const confirmFlag = new ConfirmEnabledFlag();
  const check = () => confirmFlag.setConfirmDisabled(isBlankText(name.value) || isBlankText(value.value));
  check();

  const isSure = await showAppBottomSheet(
    <div class={styles.form}>
      <h2>{title}</h2>
      <AppTextField label={translate('FAVORITE.NAME')} value={name} onChange={check} required autoFocus />
      {valueIs === 'fixed' && <FixedValue value={value.value} />}
      {!valueIs && (
        <AppTextField label={translate('FAVORITE.CODE')} value={value} onChange={check} required />
      )}
    </div>,
    { confirmFlag, label: title, okLabel: translate('FAVORITE.SAVE'), cancelLabel: translate('CANCEL') },
  );
  return isSure ? { name: name.value.trim(), value: value.value.trim() } : undefined;
}

function FixedValue({ value }: { value: string }) {
  const label = translate(isMobile(value) ? 'FAVORITE.NUMBER' : 'FAVORITE.CODE');
  return (
    <p>
      {label} <strong>{spacedNumber(value)}</strong>
    </p>
  );
}
