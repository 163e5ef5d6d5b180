import { useEffect, useRef } from 'preact/hooks';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { AppScold } from '../../../widgets/frames/AppScold';
import { HeaderBackButton } from '../../../widgets/frames/HeaderBackButton';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { useStore } from '../../../widgets/useStore';
import { Spinner } from '../../../widgets/wait/Spinner';
import { ProductGrid } from '../cards/ProductGrid';
import styles from './ProductSearchPage.module.css';
import { ProductSearchStore } from './ProductSearchStore';

/** The keyboard comes once the page has arrived. */
const FOCUS_DELAY_MS = 500;

/** Finds products while their name is typed. */
export function ProductSearchPage() {
  const search = useStore(() => new ProductSearchStore(container));
  const field = useRef<HTMLInputElement | HTMLTextAreaElement>(null);
  useEffect(() => {
    void search.start();
    const timer = setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [search]);
  const header = (
    <search class={styles.header}>
      <HeaderBackButton />
      <AppTextField
        label=""
        hint={translate('MARKETPLACE.LOOKING_FOR')}
        value={search.text}
        onChange={(text) => search.change(text)}
        prefix={search.isSearching ? <Spinner size={20} /> : <AppIcon name="search" size={20} />}
        inputMode="search"
        control={field}
      />
    </search>
  );
  return (
    <AppScold header={header}>
      <ProductGrid products={search.shown.value} emptyText={translate('MARKETPLACE.NO_FOUND_BY_SEARCH')} />
    </AppScold>
  );
}
