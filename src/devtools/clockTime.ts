import { formatDate } from '../widgets/dates/formatDate';

export function clockTime(date: Date | undefined): string {
  return date ? formatDate(date, 'HH:mm:ss.SSS') : '-';
}
