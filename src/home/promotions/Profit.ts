import { builtInServices } from '../../catalogue/services/builtInServices';
import { type Service, serviceName } from '../../catalogue/services/Service';
import { translate } from '../../core/translations/translate';
import { type Fields, partsOf, readRows, textOf } from '../../core/values/fieldReaders';

/** A short cut to a service that the operator recommends. */
export interface Profit {
  service: Service;
  /** Chosen by the back end, such as 'HOME_PROFIT.DISCOVER'. */
  textKey: string;
  label: string;
  image: string;
}

/** Where the operator recommends nothing that the app knows, there are none, whatever the last visit has shown. */
export function readProfits(answer: unknown): readonly Profit[] {
  const rows = readRows(answer, (row) => row);
  return partsOf(rows, readProfit);
}

/** A short cut to an unknown service leads nowhere. */
function readProfit({ key, accessText, label, image }: Fields): Profit | undefined {
  const service = builtInServices.get(textOf(key) ?? '');
  if (!service) return undefined;
  return {
    service,
    textKey: textOf(accessText) ?? '',
    label: textOf(label) ?? '',
    image: textOf(image) ?? '',
  };
}

/** One that comes without words has its service's name. */
export function profitText({ service, textKey, label }: Profit): string {
  return translate(textKey, { fallbackKey: label, params: { label } }) || serviceName(service);
}
