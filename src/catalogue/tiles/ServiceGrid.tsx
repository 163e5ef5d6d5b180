import type { UiItem } from '../items/UiItem';
import styles from './ServiceGrid.module.css';
import { ServiceTile } from './ServiceTile';

export function ServiceGrid({ items }: { items: readonly UiItem[] }) {
  return (
    <div class={styles.grid}>
      {items.map((item) => (
        <ServiceTile key={item.id} item={item} />
      ))}
    </div>
  );
}
