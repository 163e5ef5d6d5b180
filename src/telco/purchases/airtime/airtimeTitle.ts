import { translate } from '../../../core/translations/translate';
import type { AirtimeForm } from './airtimeForms';

/** The operator's own title may name the kind of line, as {TITLE}. */
export function airtimeTitle({ title, isLandline }: AirtimeForm): string {
  const line = isLandline ? 'BUY_FORFAIT_AND_DATA.FOR_LANDLINE' : 'BUY_FORFAIT_AND_DATA.FOR_MOBILE';
  return translate(title, { params: { TITLE: translate(line) } });
}
