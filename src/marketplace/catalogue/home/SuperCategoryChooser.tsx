import { translate } from '../../../core/translations/translate';
import { ChipRow } from '../../../widgets/choices/ChipRow';
import { TextButton } from '../../../widgets/sheets/TextButton';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { tryAllAgain } from '../../../widgets/stack/useLaterTry';
import { useLoadedAgain } from '../../../widgets/stack/useLoadedAgain';
import { discoveredCategory } from '../products/Category';
import type { MarketplaceHomeStore } from './MarketplaceHomeStore';

/** The shop's departments, side by side. */
export function SuperCategoryChooser({ home }: { home: MarketplaceHomeStore }) {
  const entry = useEntry();
  const { value = [], isLoading, problem } = home.superCategories;
  useLoadedAgain(home.superCategories, () => home.findSuperCategories());
  const categories = [discoveredCategory(), ...value];
  // Where nothing at all has come, the page itself offers another try.
  const isAlone = problem && !isLoading && !value.length && !home.showcase.value?.bareList?.problem;
  return (
    <ChipRow
      label={translate('MARKETPLACE.CATEGORIES')}
      chips={categories.map(({ id, label = '', image }) => ({ key: id, label, image }))}
      selected={[home.selectedId.value ?? -1]}
      onSelect={(id) => home.select(categories.find((each) => each.id === id)!)}
      isLoading={isLoading && !value.length}
      end={
        isAlone && (
          <TextButton icon="refresh" label={translate('TRY_AGAIN')} onTap={() => tryAllAgain(entry)} />
        )
      }
    />
  );
}
