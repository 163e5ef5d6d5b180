import { container } from '../../core/Container';
import { IconMark } from '../../widgets/icons/IconMark';
import { CardList } from '../../widgets/sections/CardList';
import { ListRow } from '../../widgets/sections/ListRow';
import { serviceName, type UiItem } from '../items/UiItem';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { ServiceIcon } from './ServiceIcon';

/** Services one below the other: names are read quicker there than under tiles. */
export function ServiceList({ items }: { items: readonly UiItem[] }) {
  return (
    <CardList>
      {items.map((item) => (
        <li key={item.id}>
          <ListRow
            mark={
              <IconMark>
                <ServiceIcon item={item} size={20} />
              </IconMark>
            }
            title={serviceName(item)}
            onTap={() => container.get(ServiceCatalogue).onUiItemClick(item)}
          />
        </li>
      ))}
    </CardList>
  );
}
