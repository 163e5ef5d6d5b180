import type { UiItem } from '../../catalogue/items/UiItem';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { ServiceIcon } from '../../catalogue/tiles/ServiceIcon';
import { container } from '../../core/Container';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { AppImage } from '../../widgets/images/AppImage';
import { useSingleRun } from '../../widgets/useSingleRun';
import styles from './ShortcutCard.module.css';

interface ShortcutCardProps {
  item: UiItem;
  text: string;
  image?: string;
  /** Its place among the cards; it gives the colour. */
  index: number;
}

const COLOURS = ['#2e8b63', '#2d7fa8', '#b4568f', '#c98a12'];

export function ShortcutCard({ item, text, image, index }: ShortcutCardProps) {
  const { run } = useSingleRun(() => container.get(ServiceCatalogue).onUiItemClick(item));
  return (
    <button
      type="button"
      class={styles.card}
      style={{ '--card-color': COLOURS[index % COLOURS.length] }}
      onClick={run}
    >
      <span class={item.icon.startsWith('zui://') ? styles.drawing : styles.picture}>
        {image ? (
          <AppImage source={image} width="100%" height="100%" fit="cover" />
        ) : (
          <ServiceIcon item={item} size={20} />
        )}
      </span>
      <span class={styles.text}>{text}</span>
      <AppIcon name="chevron-right" size={16} />
    </button>
  );
}
