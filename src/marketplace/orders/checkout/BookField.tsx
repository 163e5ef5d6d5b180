import { SelectField } from '../../../widgets/fields/SelectField';
import type { IconName } from '../../../widgets/icons/AppIcon';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import type { DeliveryBook } from '../books/DeliveryBook';

interface BookFieldProps<T extends { id: number }> {
  book: DeliveryBook<T>;
  hint: string;
  emptyText: string;
  icon: IconName;
  /** What the customer knows an entry by. */
  nameOf: (entry: T) => string;
  chosen: T | undefined;
  onChoose: (entry: T | undefined) => void;
}

/** Picks one of those that the customer keeps. */
export function BookField<T extends { id: number }>(props: BookFieldProps<T>) {
  const { book, hint, emptyText, icon, nameOf, chosen, onChoose } = props;
  return (
    <LoadedList
      list={book.entries}
      emptyText={emptyText}
      emptyIcon={icon}
      skeleton={<SkeletonBox height={52} />}
    >
      {(entries) => (
        <SelectField
          label=""
          hint={hint}
          options={entries.map((entry) => ({ value: String(entry.id), label: nameOf(entry) }))}
          value={chosen && String(chosen.id)}
          onChange={(id) => onChoose(entries.find((entry) => String(entry.id) === id))}
        />
      )}
    </LoadedList>
  );
}
