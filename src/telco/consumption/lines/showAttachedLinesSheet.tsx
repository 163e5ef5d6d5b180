import { configValue } from '../../../backend/configValue';
import { container } from '../../../core/Container';
import { openRoute } from '../../../core/navigation/navigation';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { UserService } from '../../../session/UserService';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../../widgets/sheets/openPanel';
import { PanelContent } from '../../../widgets/sheets/PanelContent';
import styles from './showAttachedLinesSheet.module.css';
import { switchActiveLine } from './switchActiveLine';

const ATTACH = 'attach';

/** The customer's numbers: a tap on another one goes on with that line. */
export async function showAttachedLinesSheet(): Promise<void> {
  const title = translate('ACCOUNTPAGE.LINE_LIST_TITLE');
  const { numbers } = container.get(UserService).currentUser.info;
  const active = container.get(StoreData).data.msisdn;
  const sheet = openPanel<string>(
    (layer) => (
      <PanelContent
        foot={
          <ActionButtonRow
            continueLabel={translate('ACCOUNTPAGE.ATTACH')}
            quitLabel={translate('CLOSE')}
            onContinue={() => layer.close(ATTACH)}
            onQuit={() => layer.close()}
          />
        }
      >
        <h2 class={styles.title}>{title}</h2>
        {numbers.map((number) => (
          <button
            key={number}
            type="button"
            class={styles.line}
            aria-current={number === active}
            disabled={number === active}
            onClick={() => layer.close(number)}
          >
            {spacedNumber(number)}
            <span class={styles.mark}>{number === active && <AppIcon name="check" size={16} />}</span>
          </button>
        ))}
      </PanelContent>
    ),
    { label: title },
  );
  const choice = await sheet.result;
  if (choice === ATTACH) void openRoute('/account/');
  else if (choice) await openLine(choice);
}

/** A box at home has pages of its own in place of a session. */
async function openLine(number: string): Promise<void> {
  const isApart = isBoxNumber(number) && configValue('ATTACH_MSISDN_CHECK_FIXE', 'boolean', true);
  if (isApart) void openRoute('/telco/corvane-internet/');
  else await switchActiveLine(number);
}

function isBoxNumber(number: string): boolean {
  return new RegExp(configValue('BOX_REGEX', 'text', '[A-Z]')).test(number);
}
