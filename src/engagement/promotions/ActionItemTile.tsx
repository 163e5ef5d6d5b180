import { useSingleRun } from '../../widgets/useSingleRun';
import type { PromotedItem } from '../ads/PromotedItem';
import styles from './ActionItemTile.module.css';
import { OfferPicture } from './OfferPicture';
import { performItemActions } from './performItemActions';

/** An offer whose picture says it all. */
export function ActionItemTile({ item }: { item: PromotedItem }) {
  const { run } = useSingleRun(() => performItemActions(item));
  return (
    <button type="button" class={styles.tile} onClick={run}>
      <OfferPicture item={item} />
    </button>
  );
}
