import { serviceName, type UiItem } from '../../catalogue/items/UiItem';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { ServiceIcon } from '../../catalogue/tiles/ServiceIcon';
import { container } from '../../core/Container';
import { AccountRow } from './AccountRow';

export function ServiceRow({ item }: { item: UiItem }) {
  return (
    <AccountRow
      icon={<ServiceIcon item={item} size={20} />}
      title={serviceName(item)}
      onTap={() => container.get(ServiceCatalogue).onUiItemClick(item)}
    />
  );
}
