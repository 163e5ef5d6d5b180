import { subDays } from 'date-fns';
import { serverNow } from '../../core/serverTime';
import { translate } from '../../core/translations/translate';
import { showAppBottomSheet } from '../sheets/showAppBottomSheet';
import { DatePicker } from './DatePicker';
import { DatePickerStore, type DateRange } from './DatePickerStore';

/** Eighteen years without their leap days: the operator takes customers a few days early. */
const ADULT_DAYS = 18 * 365;
const OLDEST_YEARS = 100;

interface DatePickerOptions extends DateRange {
  title: string;
  /** What the form holds already. */
  chosen?: Date;
  /** The day whose month is shown first; today, or the last one possible, when absent. */
  opensAt?: Date;
}

/** Lets the customer type or tap a date; nothing when the sheet is left without one. */
export async function showDatePicker({
  title,
  chosen,
  opensAt,
  ...range
}: DatePickerOptions): Promise<Date | undefined> {
  const store = new DatePickerStore(range, chosen, opensAt);
  const isConfirmed = await showAppBottomSheet(<DatePicker store={store} title={title} />, {
    buttons: 'both',
    okLabel: translate('VALIDATE'),
    mayContinue: () => store.date !== undefined,
    mayGoBack: () => true,
  });
  return isConfirmed ? store.date : undefined;
}

/** For the birth date of somebody who may have an account. */
export function pickAdultBirthDate(title: string, chosen?: Date): Promise<Date | undefined> {
  return showDatePicker({
    title,
    chosen,
    first: earliestDate(),
    last: youngestAdultsBirth(),
  });
}

export function youngestAdultsBirth(): Date {
  return subDays(serverNow(), ADULT_DAYS);
}

export function pickDateUpToToday(title: string, chosen?: Date): Promise<Date | undefined> {
  return showDatePicker({ title, chosen, first: earliestDate(), last: new Date(serverNow()) });
}

function earliestDate(): Date {
  return new Date(new Date(serverNow()).getFullYear() - OLDEST_YEARS, 0, 1);
}
