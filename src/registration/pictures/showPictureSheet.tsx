import { translate } from '../../core/translations/translate';
import { IconActionButton } from '../../widgets/sheets/IconActionButton';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import type { PictureList } from './PictureList';
import { PictureTiles } from './PictureTiles';
import styles from './showPictureSheet.module.css';

interface PictureSheetOptions {
  title: string;
  list: PictureList;
  onTake: () => unknown;
}

/** What was photographed so far, and the camera for the next photo. */
export function showPictureSheet({ title, list, onTake }: PictureSheetOptions): void {
  openPanel((layer) => {
    const take = () => {
      layer.close();
      void onTake();
    };
    return (
      <PanelContent>
        <div class={styles.sheet}>
          <h2>{title}</h2>
          <PictureTiles list={list} />
          <IconActionButton icon="camera" label={translate('SELF_SUBSCRIPTION.TAKE_PICTURE')} onTap={take} />
        </div>
      </PanelContent>
    );
  });
}
