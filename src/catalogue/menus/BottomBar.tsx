import { container } from '../../core/Container';
import { splitAddress } from '../../core/navigation/address';
import { useEntry } from '../../widgets/stack/EntryContext';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { type Service, serviceName } from '../services/Service';
import { bottomBarServices } from '../services/serviceLists';
import { ServiceIcon } from '../tiles/ServiceIcon';
import styles from './BottomBar.module.css';

/** The app's main places, with the one that its page belongs to lit. */
export function BottomBar() {
  const current = tabOf(useEntry().address);
  return (
    <nav class={styles.bar}>
      {container
        .get(ServiceCatalogue)
        .forCustomer(bottomBarServices)
        .map((service) => (
          <button
            key={service.id}
            type="button"
            class={styles.tab}
            aria-current={service === current ? 'page' : undefined}
            onClick={() => service !== current && container.get(ServiceCatalogue).open(service)}
          >
            <span class={styles.icon}>
              <ServiceIcon service={service} />
            </span>
            <span class={styles.name}>{serviceName(service)}</span>
          </button>
        ))}
    </nav>
  );
}

/** Paying by code lies within the money pages, yet has a tab of its own: the longest path that fits is the place. */
export function tabOf(address: string): Service | undefined {
  const path = `${splitAddress(address).path}/`;
  return bottomBarServices
    .filter(({ url }) => path.startsWith(splitAddress(url).path))
    .sort((one, other) => other.url.length - one.url.length)[0];
}
