import { translate } from '../../../core/translations/translate';
import { ChipRow } from '../../../widgets/choices/ChipRow';
import { discoveredCategory } from '../products/Category';
import type { MarketplaceHomeStore } from './MarketplaceHomeStore';

/** The shop's departments, side by side. */
export function SuperCategoryChooser({ home }: { home: MarketplaceHomeStore }) {
  const { value = [], isLoading } = home.superCategories;
  const categories = [discoveredCategory(), ...value];
  return (
    <ChipRow
      label={translate('MARKETPLACE.CATEGORIES')}
      chips={categories.map(({ id, label = '', image }) => ({ key: id, label, image }))}
      selected={[home.selectedId.value ?? -1]}
      onSelect={(id) => home.select(categories.find((category) => category.id === id)!)}
      isLoading={isLoading && !value.length}
    />
  );
}
