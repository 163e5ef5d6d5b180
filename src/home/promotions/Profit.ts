import { builtInServices } from '../../catalogue/items/builtInServices';
import type { UiItem } from '../../catalogue/items/UiItem';
import { translate } from '../../core/translations/translate';
import { type Fields, textOf } from '../../core/values/fieldReaders';

/** A short cut to a service that the operator recommends. */
export interface Profit {
  item: UiItem;
  /** Chosen by the back end, such as 'HOME_PROFIT.DISCOVER'. */
  textKey: string;
  label: string;
  image: string;
}

/** A short cut to an unknown service leads nowhere. */
export function readProfit({ key, accessText, label, image }: Fields): Profit | undefined {
  const item = builtInServices.get(textOf(key) ?? '');
  if (!item) return undefined;
  return { item, textKey: textOf(accessText) ?? '', label: textOf(label) ?? '', image: textOf(image) ?? '' };
}

export function profitText({ textKey, label }: Profit): string {
  return translate(textKey, { fallbackKey: label, params: { label } });
}
