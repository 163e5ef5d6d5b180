import { isFixedLine } from '../../backend/isFixedLine';
import { PushEnvironment, trackEvent } from '../../backend/tracking';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { UserService } from '../../session/UserService';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { TextButton } from '../../widgets/sheets/TextButton';
import { detachLine } from './detachLine';
import { LineRow } from './LineRow';
import { openLine } from './openLine';
import { showAttachLineSheet } from './showAttachLineSheet';

/** All lines of the customer's: to change to another, to add one or to take one away. */
export function AttachedLines({ onDetached }: { onDetached: () => unknown }) {
  const active = container.get(StoreData).ownNumber;
  const { numbers } = container.get(UserService).currentUser.info;
  const lines = numbers.length ? numbers : [active];
  const detach = async (number: string) => {
    if (await detachLine(number)) onDetached();
  };
  return (
    <section>
      <h2>{translate('ACCOUNTPAGE.ACTIVE_TITLE')}</h2>
      {lines.map((number) => (
        <LineRow
          key={number}
          number={number}
          isActive={number === active}
          onOpen={() => openLine(number, isFixedLine)}
          onDetach={() => detach(number)}
        />
      ))}
      <TextButton icon="add" label={translate('ACCOUNTPAGE.ATTACH_TITLE')} onTap={attach} />
    </section>
  );
}

async function attach(): Promise<void> {
  trackEvent('account_add_line_click', {}, PushEnvironment.FIREBASE);
  if (!(await showAttachLineSheet())) return;
  await showSuccessDialog(translate('ACCOUNTPAGE.ATTACH_FORM_SUCCESS'), { buttons: 'back' });
}
