import { translate } from '../../../core/translations/translate';
import { customOpen } from '../../../widgets/browser/customOpen';
import { HtmlText } from '../../../widgets/dialogs/HtmlText';
import { RecapRow } from '../../../widgets/receipt/RecapRow';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import styles from './showAccessSheet.module.css';

/** As partners write a code together with its page. */
const CODE_AND_LINK = /Code:\s*([^,]*?)\s*,\s*Lien:\s*(https?:\/\/\S+)/;

/** What opens a service that has no page of its own in the app. */
export async function showAccessSheet(name: string, access: string): Promise<void> {
  const title = translate('MARKETPLACE.ACCESS');
  const [, code, link] = CODE_AND_LINK.exec(access) ?? [];
  const wantsToGo = await showAppBottomSheet(
    <>
      <h2 class={styles.title}>{title}</h2>
      <dl>
        <RecapRow label={translate('MARKETPLACE.SERVICE_REFERENCE')}>{name}</RecapRow>
        <RecapRow label={translate('MARKETPLACE.ACCESS_CODE')}>{code ?? <HtmlText html={access} />}</RecapRow>
      </dl>
    </>,
    {
      buttons: link ? 'both' : 'back',
      okLabel: translate('MARKETPLACE.OPEN_LINK'),
      cancelLabel: translate('CLOSE'),
      isDismissible: false,
      draggable: false,
      label: title,
    },
  );
  if (wantsToGo && link) await customOpen(link);
}
