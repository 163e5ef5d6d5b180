import { container } from '../../core/Container';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { useSingleRun } from '../../widgets/useSingleRun';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { type Service, serviceName } from '../services/Service';
import { ServiceIcon } from './ServiceIcon';
import styles from './ServiceTile.module.css';

interface ServiceTileProps {
  service: Service;
  /** In place of opening the service. */
  onTap?: () => unknown;
  /** For one among which the customer chooses. */
  isChosen?: boolean;
}

/** A service among others in a row or a grid. */
export function ServiceTile({ service, onTap, isChosen }: ServiceTileProps) {
  const { run } = useSingleRun(onTap ?? (() => container.get(ServiceCatalogue).open(service)));
  return (
    <button type="button" class={styles.tile} aria-pressed={isChosen} onClick={run}>
      <span class={styles.icon}>
        <ServiceIcon service={service} />
      </span>
      <span class={styles.name}>{serviceName(service)}</span>
    </button>
  );
}

/** Holds the place of a tile. */
export function ServiceTilePlaceholder() {
  return (
    <div class={styles.tile}>
      <SkeletonBox width={52} height={52} radius="var(--radius-l)" />
      <span class={styles.name} />
    </div>
  );
}
