import { PickedFileTile } from '../../widgets/fields/PickedFileTile';
import type { PictureList } from './PictureList';
import styles from './PictureTiles.module.css';

/** The photos taken so far; each can be removed. */
export function PictureTiles({ list }: { list: PictureList }) {
  const pictures = list.pictures.value;
  if (!pictures.length) return null;
  return (
    <div class={styles.tiles}>
      {pictures.map((picture) => (
        <PickedFileTile key={picture.name} file={picture} onRemove={() => list.remove(picture)} />
      ))}
    </div>
  );
}
