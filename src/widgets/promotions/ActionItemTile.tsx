import { imageFromSource } from '../images/imageFromSource';
import { useSingleRun } from '../useSingleRun';
import styles from './ActionItemTile.module.css';
import { type PromotedItem, performItemActions } from './performItemActions';

/** An offer whose picture says it all. */
export function ActionItemTile({ item }: { item: PromotedItem }) {
  const { run } = useSingleRun(() => performItemActions(item));
  const { media = '', title } = item;
  return (
    <button type="button" class={styles.tile} onClick={run}>
      {imageFromSource(media, { alt: title, width: '100%', height: '100%', fit: 'cover' })}
    </button>
  );
}
