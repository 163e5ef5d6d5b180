import { useEffect } from 'preact/hooks';
import { leavePage } from '../../../core/navigation/navigation';
import type { PageProps } from '../../../core/navigation/route';
import { useEntry } from '../../../widgets/stack/EntryContext';
import type { CategoryBrowseArgs } from '../cards/PagedProductSection';
import { ProductListPage } from './ProductListPage';

/** All products of a section, which go on where the section ended. */
export function CategoryProductsPage({ data }: PageProps) {
  const { handle } = useEntry();
  const section = data as CategoryBrowseArgs | undefined;
  // After a reload nobody knows which products they were.
  useEffect(() => {
    if (!section) leavePage(handle);
  }, [section]);
  return section ? <ProductListPage {...section} /> : null;
}
