import { bottomBarItems } from '../../catalogue/items/serviceLists';
import { BottomBar } from '../../catalogue/menus/BottomBar';
import { splitAddress } from '../../core/navigation/address';
import { backOrHome } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { AppScold } from '../../widgets/frames/AppScold';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { AppImage } from '../../widgets/images/AppImage';
import { ActionButtonRow, OneButton } from '../../widgets/sheets/ActionButtonRow';
import { useEntry } from '../../widgets/stack/EntryContext';
import styles from './PlaceholderPage.module.css';

/** Says that a service is on its way. */
export function PlaceholderPage({ service }: { service: string }) {
  const name = translate(`SERVICES_NAME.${service}`);
  const address = plainPath(useEntry().address);
  const isTab = bottomBarItems.some(({ url }) => plainPath(url) === address);
  return (
    <AppScold
      header={<PageHeader title={name} />}
      bottomNavigation={isTab && <BottomBar />}
      footer={
        <ActionButtonRow buttons={OneButton.CANCEL} quitLabel={translate('BACK')} onQuit={backOrHome} />
      }
    >
      <div class={styles.notice}>
        <AppImage source="assets/v1/svg/illustration-coming-soon.svg" width={220} />
        <h2>{translate('COMING_SOON.TITLE')}</h2>
        <p>{translate('COMING_SOON.MESSAGE', { params: { SERVICE: name } })}</p>
      </div>
    </AppScold>
  );
}

function plainPath(address: string): string {
  return splitAddress(address).path.replace(/\/+$/, '');
}
