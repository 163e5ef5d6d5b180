/*
 * Shows services as tappable rows of a card list, each with a small icon and its name. One
 * catalogue both decides which rows this customer gets and opens the service of the row that is
 * tapped.
 */
import { container } from '../../core/Container';
import { IconMark } from '../../widgets/icons/IconMark';
import { CardList } from '../../widgets/sections/CardList';
import { ListRow } from '../../widgets/sections/ListRow';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { type Service, serviceName } from '../services/Service';
import { ServiceIcon } from './ServiceIcon';

/** Those that this customer may see, one below the other: names are read quicker there than under tiles. */
export function ServiceList({ services }: { services: readonly Service[] }) {
  const catalogue = container.get(ServiceCatalogue);
  // The filter runs at each render, so callers may pass an unfiltered list, which ServiceGrid does
  // not allow for.
  return (
    <CardList>
      {catalogue.forCustomer(services).map((service) => (
        <li key={service.id}>
          <ListRow
            mark={
              <IconMark>
                <ServiceIcon service={service} size={20} />
              </IconMark>
            }
            title={serviceName(service)}
            onTap={() => catalogue.open(service)}
          />
        </li>
      ))}
    </CardList>
  );
}
