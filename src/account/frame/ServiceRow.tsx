import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { type Service, serviceName } from '../../catalogue/services/Service';
import { ServiceIcon } from '../../catalogue/tiles/ServiceIcon';
import { container } from '../../core/Container';
import { AccountRow } from './AccountRow';

export function ServiceRow({ service }: { service: Service }) {
  return (
    <AccountRow
      icon={<ServiceIcon service={service} size={20} />}
      title={serviceName(service)}
      onTap={() => container.get(ServiceCatalogue).open(service)}
    />
  );
}
