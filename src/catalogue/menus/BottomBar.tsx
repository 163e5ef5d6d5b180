import { container } from '../../core/Container';
import { splitAddress } from '../../core/navigation/address';
import { useEntry } from '../../widgets/stack/EntryContext';
import { bottomBarItems } from '../items/serviceLists';
import { serviceName, type UiItem } from '../items/UiItem';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { ServiceIcon } from '../tiles/ServiceIcon';
import styles from './BottomBar.module.css';

/** The app's main places, with the one that its page belongs to lit. */
export function BottomBar() {
  const current = tabOf(useEntry().address);
  return (
    <nav class={styles.bar}>
      {bottomBarItems.map((item) => (
        <button
          key={item.id}
          type="button"
          class={styles.tab}
          aria-current={item === current ? 'page' : undefined}
          onClick={() => item !== current && container.get(ServiceCatalogue).onUiItemClick(item)}
        >
          <span class={styles.icon}>
            <ServiceIcon item={item} />
          </span>
          <span class={styles.name}>{serviceName(item)}</span>
        </button>
      ))}
    </nav>
  );
}

/** Paying by code lies within the money pages, yet has a tab of its own: the longest path that fits is the place. */
export function tabOf(address: string): UiItem | undefined {
  const path = `${splitAddress(address).path}/`;
  return bottomBarItems
    .filter(({ url }) => path.startsWith(splitAddress(url).path))
    .sort((one, other) => other.url.length - one.url.length)[0];
}
