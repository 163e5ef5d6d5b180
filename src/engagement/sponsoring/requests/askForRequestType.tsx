import { signal } from '@preact/signals';
import { translate } from '../../../core/translations/translate';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import type { RequestType } from '../requestTypes';
import styles from './askForRequestType.module.css';

/** Nothing when the customer leaves it open. */
export async function askForRequestType(types: readonly RequestType[]): Promise<string | undefined> {
  const chosen = signal<string | undefined>(undefined);
  const choose = (type: string) => {
    chosen.value = type;
  };
  const isConfirmed = await showAppBottomSheet(
    <fieldset class={styles.types}>
      <legend>{translate('SPONSORSHIP.CHOOSE_TYPE')}</legend>
      {types.map(({ key, label }) => (
        <label key={key}>
          <input type="radio" name="type" onChange={() => choose(key)} />
          {label}
        </label>
      ))}
    </fieldset>,
    {
      mayContinue: () => chosen.value !== undefined,
      label: translate('SPONSORSHIP.CHOOSE_TYPE'),
      mayGoBack: () => true,
    },
  );
  return isConfirmed ? chosen.value : undefined;
}
