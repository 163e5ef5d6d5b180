import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { AppImage } from '../../widgets/images/AppImage';
import { ActionButtonRow, OneButton } from '../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import styles from './chooseUpdateSource.module.css';

export type UpdateSource = 'store' | 'package';

/** Lets the customer take the update from the phone's store or straight from the operator. */
export function chooseUpdateSource(): Promise<UpdateSource | undefined> {
  return openPanel<UpdateSource>(
    (layer) => (
      <PanelContent
        foot={
          <ActionButtonRow
            buttons={OneButton.CANCEL}
            quitLabel={translate('CANCEL')}
            onQuit={() => layer.close()}
          />
        }
      >
        <h2 class={styles.title}>{translate('DOWNLOAD_FROM')}</h2>
        <div class={styles.sources}>
          <button type="button" class={styles.source} onClick={() => layer.close('store')}>
            <AppIcon name="yondo_market-place" size={40} />
            {translate('UPDATE_SOURCE.STORE')}
          </button>
          <button type="button" class={styles.source} onClick={() => layer.close('package')}>
            <AppImage source="assets/app-icon.svg" width={40} height={40} />
            {translate('UPDATE_SOURCE.PACKAGE')}
          </button>
        </div>
      </PanelContent>
    ),
    { label: translate('DOWNLOAD_FROM') },
  ).result;
}
