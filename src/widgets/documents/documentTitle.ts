import { translate } from '../../core/translations/translate';
import { fieldsOf } from '../../core/values/fieldReaders';

/** What it is, by the service that writes it. */
export function documentTitle(data: unknown): string {
  const { service } = fieldsOf(data);
  return translate(`FILE_VIEWER.TITLE_${service}`, { fallbackKey: 'FILE_VIEWER.DEFAULT_TITLE' });
}
