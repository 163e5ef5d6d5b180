import type { Fields } from '../../../core/values/fieldReaders';
import { readKinds } from './readKinds';

/** Something to choose a product by, such as its size. */
export interface CategoryWithItems {
  label: string;
  values: readonly string[];
}

export function readFeature(row: Fields): CategoryWithItems | undefined {
  const { label, items } = readKinds(row, { label: 'text', items: 'text' }) ?? {};
  const values = items?.split('|').filter(Boolean) ?? [];
  return label && values.length ? { label, values } : undefined;
}
