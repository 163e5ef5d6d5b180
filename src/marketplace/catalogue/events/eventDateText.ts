import { translate } from '../../../core/translations/translate';
import { capitalize } from '../../../core/values/capitalize';
import { dateOf } from '../../../core/values/dateOf';
import { withHour } from '../../../widgets/dates/dateTexts';
import { formatDate } from '../../../widgets/dates/formatDate';

/**
 * When an event takes place, or that it will. The hour that the back end writes is that of the place: the time zone at
 * its end says nothing.
 */
export function eventDateText(date: string | undefined): string {
  const begin = dateOf(date?.replace(/(Z|[+-]\d\d:?\d\d)$/, ''));
  if (!begin) return translate('MARKETPLACE.SHORTLY');
  const weekday = capitalize(formatDate(begin, 'EEEE'));
  return withHour(`${weekday} ${formatDate(begin, 'd MMMM yyyy')}`, begin);
}
