import { signal } from '@preact/signals';
import { addDays, startOfMonth } from 'date-fns';
import { serverNow } from '../../core/serverTime';
import { dateOf } from '../../core/values/dateOf';
import { formatDayMonthYear, formatIsoDate } from './dateTexts';

export interface DateRange {
  first: Date;
  last: Date;
}

/** A date that is typed or tapped: both write the same text. */
export class DatePickerStore {
  /** As in "12-03-2024"; not yet a date while it is being typed. */
  readonly text = signal('');
  /** The first day of the month on show. */
  readonly month = signal(new Date(serverNow()));
  readonly view = signal<'days' | 'months' | 'years'>('days');

  constructor(
    private readonly range: DateRange,
    chosen?: Date,
    opensAt = new Date(Math.min(range.last.getTime(), serverNow())),
  ) {
    if (chosen) this.text.value = formatDayMonthYear(chosen);
    this.showMonth(opensAt);
    this.followText();
  }

  get date(): Date | undefined {
    const date = this.#typed();
    return date && this.isAllowed(date) ? date : undefined;
  }

  /** The key of what is wrong with the typed date. */
  get error(): string | null {
    const isWhole = this.text.value.length === 'dd-mm-yyyy'.length;
    if (!isWhole || this.date) return null;
    return this.#typed() ? 'DATEPICKER_ERROR.INVALID_TEXT' : 'DATEPICKER_ERROR.INVALID_FORMAT';
  }

  get years(): number[] {
    const last = this.range.last.getFullYear();
    return Array.from({ length: last - this.range.first.getFullYear() + 1 }, (_, index) => last - index);
  }

  isAllowed(date: Date): boolean {
    const day = formatIsoDate(date);
    return day >= formatIsoDate(this.range.first) && day <= formatIsoDate(this.range.last);
  }

  /** Whether a month has a day to choose. */
  isOpen(year: number, month: number): boolean {
    return new Date(year, month + 1, 0) >= this.range.first && new Date(year, month, 1) <= this.range.last;
  }

  followText(): void {
    if (this.date) this.showMonth(this.date);
  }

  choose(day: Date): void {
    this.text.value = formatDayMonthYear(day);
    this.followText();
  }

  /** Gives the day to go to from another one, for the arrow keys; the range's end stops it. */
  step(from: Date, days: number): Date {
    const day = addDays(from, days);
    if (!this.isAllowed(day)) return from;
    this.showMonth(day);
    return day;
  }

  showMonth(date: Date): void {
    this.month.value = startOfMonth(date);
    this.view.value = 'days';
  }

  showYear(year: number): void {
    this.month.value = new Date(year, this.month.value.getMonth(), 1);
    this.view.value = 'months';
  }

  #typed(): Date | undefined {
    return dateOf(this.text.value);
  }
}
