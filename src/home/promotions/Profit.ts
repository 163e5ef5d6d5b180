import { builtInServices } from '../../catalogue/items/builtInServices';
import type { UiItem } from '../../catalogue/items/UiItem';
import { translate } from '../../core/translations/translate';

/** A short cut to a service that the operator recommends. */
export interface Profit {
  item: UiItem;
  /** Chosen by the back end, such as 'HOME_PROFIT.DISCOVER'. */
  textKey: string;
  label: string;
  image: string;
}

/** A short cut to an unknown service leads nowhere. */
export function readProfit(row: unknown): Profit | undefined {
  const { key, accessText, label, image } = (row ?? {}) as Record<string, unknown>;
  const item = builtInServices.get(String(key));
  const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
  return item && { item, textKey: textOf(accessText), label: textOf(label), image: textOf(image) };
}

export function profitText({ textKey, label }: Profit): string {
  return translate(textKey, { fallbackKey: label, params: { label } });
}
