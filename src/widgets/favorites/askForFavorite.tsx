import { signal } from '@preact/signals';
import { translate } from '../../core/translations/translate';
import { isBlankText } from '../../core/values/hasLength';
import { AppTextField } from '../fields/AppTextField';
import { ActionButtonRow } from '../sheets/ActionButtonRow';
import { openPanel } from '../sheets/openPanel';
import { PanelContent } from '../sheets/PanelContent';
import styles from './askForFavorite.module.css';
import type { FavoriteItem } from './FavoriteItem';
import { favoriteText } from './favoriteText';

interface FavoriteQuestion {
  title: string;
  /** Proposals; the customer may change them. */
  name?: string;
  value?: string;
  /** One that exists already stays, and one that nobody can read, such as that of a QR code, isn't even shown. */
  valueIs?: 'fixed' | 'hidden';
  /**
   * Answers whether it was done, or what is wrong with the value, which its field then says. Until it is done, the sheet
   * stays open with what was typed.
   */
  save: (favorite: Pick<FavoriteItem, 'name' | 'value'>) => Promise<boolean | string>;
}

/** Asks what a favourite is called, and what it is. Answers whether it was saved. */
export async function askForFavorite(question: FavoriteQuestion): Promise<boolean> {
  const { title, valueIs } = question;
  const name = signal(question.name ?? '');
  const value = signal(question.value ?? '');
  const problem = signal<string | undefined>(undefined);

  const sheet = openPanel<boolean>(
    (layer) => {
      const save = async () => {
        const end = await question.save({ name: name.value.trim(), value: value.value.trim() });
        if (end === true) layer.close(true);
        else problem.value = end || undefined;
      };
      const buttons = (
        <ActionButtonRow
          continueLabel={translate('FAVORITE.SAVE')}
          quitLabel={translate('CANCEL')}
          mayContinue={() => !isBlankText(name.value) && !isBlankText(value.value)}
          onContinue={save}
          onQuit={() => layer.close(false)}
        />
      );
      return (
        <PanelContent foot={buttons}>
          <div class={styles.form}>
            <h2>{title}</h2>
            <AppTextField label={translate('NAME_FAVORIES')} value={name} required autoFocus />
            {valueIs === 'fixed' && <strong>{favoriteText(value.value)}</strong>}
            {!valueIs && (
              <AppTextField
                label={translate('FAVORITE.CODE')}
                value={value}
                onChange={() => {
                  problem.value = undefined;
                }}
                error={problem.value}
                autoComplete="off"
                required
              />
            )}
          </div>
        </PanelContent>
      );
    },
    { label: title, mayGoBack: () => false },
  );
  return (await sheet.result) ?? false;
}
