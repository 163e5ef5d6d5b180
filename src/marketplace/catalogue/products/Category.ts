import { translate } from '../../../core/translations/translate';
import type { Fields } from '../../../core/values/fieldReaders';
import { readKinds } from './readKinds';

/** A part of the shop. The largest ones are called super-categories. */
export interface Category {
  id: number;
  label?: string;
  image?: string;
  /** "PHYSICAL", "SVA", "TICKET", or "ALL" for the whole shop. */
  type?: string;
}

export function readCategory(row: Fields): Category | undefined {
  const category = readKinds(row, { id: 'number', label: 'text', image: 'text', type: 'text' });
  return category?.id === undefined ? undefined : { ...category, id: category.id };
}

/** The shop's front, which shows something of everything. */
export function discoveredCategory(): Category {
  return { id: 0, label: translate('MARKETPLACE.DISCOVERED'), type: 'ALL' };
}
