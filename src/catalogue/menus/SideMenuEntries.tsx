import { container } from '../../core/Container';
import { useEntry } from '../../widgets/stack/EntryContext';
import { sideMenuGroups } from '../items/serviceLists';
import { serviceName, type UiItem } from '../items/UiItem';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { ServiceStates } from '../states/ServiceStates';
import { ServiceIcon } from '../tiles/ServiceIcon';
import { useMiniServices } from '../useMiniServices';
import styles from './SideMenuEntries.module.css';

/** Where the side menu leads, without what the operator hides from this customer. */
export function SideMenuEntries() {
  const { handle } = useEntry();
  const open = (item: UiItem) => {
    handle.close();
    void container.get(ServiceCatalogue).onUiItemClick(item);
  };
  const miniServices = useMiniServices('SIDE_MENU_SERVICES');
  return (
    <ul class={styles.entries}>
      {entriesOf(miniServices, container.get(ServiceStates)).map((item, index, all) => (
        <li key={item.id} data-parted={index > 0 && item.group !== all[index - 1]?.group}>
          <button type="button" class={styles.entry} onClick={() => open(item)}>
            <ServiceIcon item={item} size={20} />
            {serviceName(item)}
          </button>
        </li>
      ))}
    </ul>
  );
}

function entriesOf(
  miniServices: readonly UiItem[],
  states: ServiceStates,
): readonly (UiItem & { group: number })[] {
  const groups = [...sideMenuGroups, miniServices];
  const entries = groups.flatMap((items, group) => items.map((item) => ({ ...item, group })));
  return states.inOrder(states.filterServicesByProfile(entries));
}
