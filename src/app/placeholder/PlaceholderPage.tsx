import { bottomBarItems } from '../../catalogue/items/serviceLists';
import { BottomBar } from '../../catalogue/menus/BottomBar';
import { backOrHome } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { AppScold } from '../../widgets/frames/AppScold';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { AppImage } from '../../widgets/images/AppImage';
import { ActionButtonRow, OneButton } from '../../widgets/sheets/ActionButtonRow';
import styles from './PlaceholderPage.module.css';

/** Says that a service is on its way. */
export function PlaceholderPage({ service }: { service: string }) {
  const textKey = `SERVICES_NAME.${service}`;
  const name = translate(textKey);
  const isTab = bottomBarItems.some(({ translationKey }) => translationKey === textKey);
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
