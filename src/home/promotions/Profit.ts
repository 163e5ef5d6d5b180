import { builtInServices } from '../../catalogue/services/builtInServices';
import type { Service } from '../../catalogue/services/Service';
import { translate } from '../../core/translations/translate';
import { type Fields, textOf } from '../../core/values/fieldReaders';

/** A short cut to a service that the operator recommends. */
export interface Profit {
  service: Service;
  /** Chosen by the back end, such as 'HOME_PROFIT.DISCOVER'. */
  textKey: string;
  label: string;
  image: string;
}

/** A short cut to an unknown service leads nowhere. */
export function readProfit({ key, accessText, label, image }: Fields): Profit | undefined {
  const service = builtInServices.get(textOf(key) ?? '');
  if (!service) return undefined;
  return {
    service,
    textKey: textOf(accessText) ?? '',
    label: textOf(label) ?? '',
    image: textOf(image) ?? '',
  };
}

export function profitText({ textKey, label }: Profit): string {
  return translate(textKey, { fallbackKey: label, params: { label } });
}
