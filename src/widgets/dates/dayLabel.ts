import { serverNow } from '../../core/serverTime';
import { translate } from '../../core/translations/translate';
import { formatIsoDate } from './dateTexts';
import { formatDate } from './formatDate';

export function dayLabel(date: Date): string {
  const daysAgo = (days: number) => {
    const day = new Date(serverNow());
    day.setDate(day.getDate() - days);
    return formatIsoDate(day);
  };
  const day = formatIsoDate(date);
  if (day === daysAgo(0)) return translate('LAST_TRANSACTIONS_PAGE.TODAY');
  if (day === daysAgo(1)) return translate('LAST_TRANSACTIONS_PAGE.YESTERDAY');
  return formatDate(date, 'd MMMM yyyy');
}
