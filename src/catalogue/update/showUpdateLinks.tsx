import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { IconCaption } from '../../widgets/icons/IconCaption';
import { AppImage } from '../../widgets/images/AppImage';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import styles from './showUpdateLinks.module.css';

export interface UpdateLinks {
  /** The phone's app store. */
  store?: string;
  /** Straight from the operator. */
  package?: string;
}

/** Links to tap: by now too much time has passed since the last tap for the browser to let the app open them itself. */
export function showUpdateLinks({ store, package: file }: UpdateLinks): void {
  openPanel(
    (layer) => (
      <PanelContent
        foot={<ActionButtonRow buttons="back" quitLabel={translate('CANCEL')} onQuit={() => layer.close()} />}
      >
        <h2 class={styles.title}>{translate('DOWNLOAD_FROM')}</h2>
        <div class={styles.sources}>
          {store && (
            <a class={styles.source} href={store} target="_blank" rel="noopener noreferrer">
              <IconCaption
                image={<AppIcon name="yondo_market-place" size={40} />}
                caption={translate('UPDATE_SOURCE.STORE')}
              />
            </a>
          )}
          {file && (
            <a class={styles.source} href={file} target="_blank" rel="noopener noreferrer">
              <IconCaption
                image={<AppImage source="assets/app-icon.svg" width={40} height={40} />}
                caption={translate('UPDATE_SOURCE.PACKAGE')}
              />
            </a>
          )}
        </div>
      </PanelContent>
    ),
    { label: translate('DOWNLOAD_FROM') },
  );
}
