/*
 * Draws the side menu from the fixed groups and the mini-services published for it, as far as the
 * catalogue leaves them to this customer. Every entry carries the number of its group through
 * filtering and ordering, and a change of that number between neighbours marks where the list is
 * parted. A tap closes the menu before the service opens.
 */
import { container } from '../../core/Container';
import { useEntry } from '../../widgets/stack/EntryContext';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { type Service, serviceName } from '../services/Service';
import { sideMenuGroups } from '../services/serviceLists';
import { ServiceStates } from '../states/ServiceStates';
import { ServiceIcon } from '../tiles/ServiceIcon';
import { useMiniServices } from '../useMiniServices';
import styles from './SideMenuEntries.module.css';

/** Where the side menu leads, without what the operator hides from this customer. */
export function SideMenuEntries() {
  const { handle } = useEntry();
  const open = (service: Service) => {
    handle.close();
    void container.get(ServiceCatalogue).open(service);
  };
  const miniServices = useMiniServices('SIDE_MENU_SERVICES');
  return (
    <ul class={styles.entries}>
      {entriesOf(miniServices).map((service, index, all) => (
        <li key={service.id} data-parted={index > 0 && service.group !== all[index - 1]?.group}>
          <button type="button" class={styles.entry} onClick={() => open(service)}>
            <ServiceIcon service={service} size={20} />
            {serviceName(service)}
          </button>
        </li>
      ))}
    </ul>
  );
}

function entriesOf(miniServices: readonly Service[]): readonly (Service & { group: number })[] {
  // With two fixed groups, numbered 0 and 1, the mini-services would get 2.
  const groups = [...sideMenuGroups, miniServices];
  // Copies the services, so the shared objects don't take on a group.
  const entries = groups.flatMap((services, group) => services.map((service) => ({ ...service, group })));
  return container.get(ServiceStates).inOrder(container.get(ServiceCatalogue).forCustomer(entries));
}
