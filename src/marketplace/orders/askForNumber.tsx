import { translate } from '../../core/translations/translate';
import { PhoneEntry } from '../../widgets/fields/PhoneEntry';
import { PhoneField } from '../../widgets/fields/PhoneField';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import styles from './askForNumber.module.css';

interface NumberQuestion {
  title: string;
  okLabel: string;
  /** Says why a number is of no use here. */
  findFault?: (number: string) => string | undefined;
}

/** Asks for somebody's phone number. Nothing when the customer leaves it. */
export async function askForNumber({
  title,
  okLabel,
  findFault,
}: NumberQuestion): Promise<string | undefined> {
  const entry = new PhoneEntry(findFault);
  const isSure = await showAppBottomSheet(
    <div class={styles.form}>
      <h2>{title}</h2>
      <PhoneField entry={entry} label={translate('MARKETPLACE.PHONE_NUMBER')} required autoFocus />
    </div>,
    { mayContinue: () => Boolean(entry.number), label: title, okLabel, cancelLabel: translate('CANCEL') },
  );
  return isSure ? entry.number : undefined;
}
