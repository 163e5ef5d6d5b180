import { SelectField } from '../../../widgets/fields/SelectField';
import { LoadedContent } from '../../../widgets/sections/LoadedContent';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import type { DeliveryBook } from '../books/DeliveryBook';

interface BookFieldProps<T extends { id: number }> {
  book: DeliveryBook<T>;
  hint: string;
  emptyText: string;
  /** What the customer knows an entry by. */
  nameOf: (entry: T) => string;
  chosen: T | undefined;
  onChoose: (entry: T | undefined) => void;
}

/** Picks one of those that the customer keeps. */
export function BookField<T extends { id: number }>(props: BookFieldProps<T>) {
  const { book, hint, emptyText, nameOf, chosen, onChoose } = props;
  return (
    <LoadedContent loaded={book.entries} skeleton={<SkeletonBox height={52} />}>
      {(entries) =>
        entries.length ? (
          <SelectField
            label=""
            hint={hint}
            options={entries.map((entry) => ({ value: String(entry.id), label: nameOf(entry) }))}
            value={chosen && String(chosen.id)}
            onChange={(id) => onChoose(entries.find((entry) => String(entry.id) === id))}
          />
        ) : (
          <p>{emptyText}</p>
        )
      }
    </LoadedContent>
  );
}
