import { effect } from '@preact/signals';
import { translate } from '../../core/translations/translate';
import { PhoneEntry } from '../../widgets/fields/PhoneEntry';
import { PhoneField } from '../../widgets/fields/PhoneField';
import { ConfirmEnabledFlag } from '../../widgets/sheets/ConfirmEnabledFlag';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import styles from './askForNumber.module.css';

interface NumberQuestion {
  title: string;
  okLabel: string;
  /** Says no to numbers that are complete, and of no use. */
  isValid?: (number: string) => boolean;
}

/** Asks for somebody's phone number. Nothing when the customer leaves it. */
export async function askForNumber({
  title,
  okLabel,
  isValid = () => true,
}: NumberQuestion): Promise<string | undefined> {
  const entry = new PhoneEntry();
  const confirmFlag = new ConfirmEnabledFlag();
  const stopChecking = effect(() => {
    const { number } = entry;
    confirmFlag.setConfirmDisabled(!number || !isValid(number));
  });
  const isSure = await showAppBottomSheet(
    <div class={styles.form}>
      <h2>{title}</h2>
      <PhoneField entry={entry} label={translate('MARKETPLACE.PHONE_NUMBER')} required autoFocus />
    </div>,
    { confirmFlag, label: title, okLabel, cancelLabel: translate('CANCEL') },
  );
  stopChecking();
  return isSure ? entry.number : undefined;
}
