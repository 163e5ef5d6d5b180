import { useEffect } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import type { IconName } from '../../../widgets/icons/AppIcon';
import { IconMark } from '../../../widgets/icons/IconMark';
import { CardList } from '../../../widgets/sections/CardList';
import { ListRow } from '../../../widgets/sections/ListRow';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import type { DeliveryBook } from './DeliveryBook';

interface BookPageProps<T extends { id: number }> {
  title: string;
  emptyText: string;
  icon: IconName;
  book: DeliveryBook<T>;
  /** What the customer knows an entry by. */
  nameOf: (entry: T) => string;
  onAdd: () => Promise<unknown>;
}

/** Where customers look after what they keep for deliveries. */
export function BookPage<T extends { id: number }>(props: BookPageProps<T>) {
  const { title, emptyText, icon, book, nameOf, onAdd } = props;
  useEffect(() => void book.entries.load(), [book]);
  return (
    <BasicPage
      header={<PageHeader title={title} />}
      bottom={<ActionButtonRow continueLabel={translate('MARKETPLACE.ADD')} onContinue={onAdd} />}
    >
      <LoadedList list={book.entries} emptyText={emptyText} emptyIcon={icon}>
        {(entries) => (
          <CardList>
            {entries.map((entry) => (
              <li key={entry.id}>
                <ListRow
                  mark={<IconMark icon={icon} />}
                  title={nameOf(entry)}
                  end={
                    <HeaderButton
                      icon="delete"
                      label={translate('MARKETPLACE.DELETE', { params: { NAME: nameOf(entry) } })}
                      onTap={() => book.remove(entry, nameOf(entry))}
                    />
                  }
                />
              </li>
            ))}
          </CardList>
        )}
      </LoadedList>
    </BasicPage>
  );
}
