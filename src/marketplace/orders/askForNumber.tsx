import { translate } from '../../core/translations/translate';
import { PhoneEntry } from '../../widgets/fields/PhoneEntry';
import { PhoneField } from '../../widgets/fields/PhoneField';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import styles from './askForNumber.module.css';

interface NumberQuestion {
  title: string;
  /** What it is about, where the title doesn't say it. */
  about?: string;
  okLabel: string;
  /** Says why a number is of no use here. */
  findFault?: (number: string) => string | undefined;
}

/** Asks for somebody's phone number. Nothing when the customer leaves it. */
export async function askForNumber({
  title,
  about,
  okLabel,
  findFault,
}: NumberQuestion): Promise<string | undefined> {
  const entry = new PhoneEntry(findFault);
  const isSure = await showAppBottomSheet(
    <div class={styles.form}>
      <hgroup>
        <h2>{title}</h2>
        {about && <p>{about}</p>}
      </hgroup>
      <PhoneField entry={entry} label={translate('MARKETPLACE.PHONE_NUMBER')} required autoFocus />
    </div>,
    { mayContinue: () => Boolean(entry.number), label: title, okLabel, cancelLabel: translate('CANCEL') },
  );
  return isSure ? entry.number : undefined;
}
