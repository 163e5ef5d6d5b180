import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import type { Service } from '../../catalogue/services/Service';
import { ServiceIcon } from '../../catalogue/tiles/ServiceIcon';
import { container } from '../../core/Container';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { AppImage } from '../../widgets/images/AppImage';
import { useSingleRun } from '../../widgets/useSingleRun';
import styles from './ShortcutCard.module.css';

interface ShortcutCardProps {
  service: Service;
  text: string;
  image?: string;
  /** Its place among the cards; it gives the colour. */
  index: number;
}

const COLOURS = ['#2e8b63', '#2d7fa8', '#b4568f', '#c98a12'];

export function ShortcutCard({ service, text, image, index }: ShortcutCardProps) {
  const { run } = useSingleRun(() => container.get(ServiceCatalogue).open(service));
  return (
    <button
      type="button"
      class={styles.card}
      style={{ '--card-color': COLOURS[index % COLOURS.length] }}
      onClick={run}
    >
      <span class={service.icon.startsWith('zui://') ? styles.drawing : styles.picture}>
        {image ? (
          <AppImage source={image} width="100%" height="100%" fit="cover" />
        ) : (
          <ServiceIcon service={service} size={20} />
        )}
      </span>
      <span class={styles.text}>{text}</span>
      <AppIcon name="chevron-right" size={16} />
    </button>
  );
}
