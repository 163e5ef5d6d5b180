import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { isBoxNumber } from '../../session/isBoxNumber';
import { UserService } from '../../session/UserService';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import { LineRow } from './LineRow';
import { openLine } from './openLine';
import styles from './showAttachedLinesSheet.module.css';

const ATTACH = 'attach';

/** The customer's numbers: a tap on another one goes on with that line. */
export async function showAttachedLinesSheet(): Promise<void> {
  const title = translate('ACCOUNTPAGE.LINE_LIST_TITLE');
  const active = container.get(StoreData).ownNumber;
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
        {container.get(UserService).currentUser.info.numbers.map((number) => (
          <LineRow
            key={number}
            number={number}
            isActive={number === active}
            onOpen={() => layer.close(number)}
          />
        ))}
      </PanelContent>
    ),
    { label: title },
  );
  const choice = await sheet.result;
  if (choice === ATTACH) void openRoute('/account/');
  else if (choice) await openLine(choice, isBoxNumber);
}
