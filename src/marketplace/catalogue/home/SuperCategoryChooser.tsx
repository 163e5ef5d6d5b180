import { translate } from '../../../core/translations/translate';
import { ChipRow } from '../../../widgets/choices/ChipRow';
import { discoveredCategory } from '../products/Category';
import type { MarketplaceHomeStore } from './MarketplaceHomeStore';

/** In the place of departments that could not be loaded. */
const RETRY = -2;

/** The shop's departments, side by side. */
export function SuperCategoryChooser({ home }: { home: MarketplaceHomeStore }) {
  const { value = [], isLoading, problem } = home.superCategories;
  const categories = [discoveredCategory(), ...value];
  const chips = categories.map(({ id, label = '', image }) => ({ key: id, label, image }));
  const hasFailed = problem && !isLoading && !value.length;
  return (
    <ChipRow
      label={translate('MARKETPLACE.CATEGORIES')}
      chips={hasFailed ? [...chips, { key: RETRY, label: translate('TRY_AGAIN') }] : chips}
      selected={[home.selectedId.value ?? -1]}
      onSelect={(id) => {
        const category = categories.find((each) => each.id === id);
        return category ? home.select(category) : home.refresh();
      }}
      isLoading={isLoading && !value.length}
    />
  );
}
