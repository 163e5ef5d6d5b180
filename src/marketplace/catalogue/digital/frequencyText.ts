import { translate } from '../../../core/translations/translate';

/** How often a service is paid, to stand behind its price. The back end may know periods that the app has no name for. */
export function frequencyText(frequency: string): string {
  return translate(`MARKETPLACE.SVA.${frequency}`, { fallbackKey: 'MARKETPLACE.SVA.PERIODIC' });
}
