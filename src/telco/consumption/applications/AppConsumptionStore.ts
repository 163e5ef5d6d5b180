import { signal } from '@preact/signals';
import { differenceInCalendarDays, endOfDay, subDays } from 'date-fns';
import type { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { reasonOf } from '../../../backend/reasonOf';
import { serverNow } from '../../../core/serverTime';
import { translate } from '../../../core/translations/translate';
import { dateOf } from '../../../core/values/dateOf';
import { formatDay } from '../../../widgets/dates/dateTexts';
import { fetchAppConsumption, type TimeSpan } from './AppConsumption';

const MOST_DAYS = 7;

/** What the applications have used within some days: the last seven, until the customer chooses others. */
export class AppConsumptionStore {
  readonly #now = new Date(serverNow());
  readonly #lastWeek: TimeSpan = { start: subDays(this.#now, MOST_DAYS), end: this.#now };
  /** Days, as their fields show them. */
  readonly start = signal(formatDay(this.#lastWeek.start));
  readonly end = signal(formatDay(this.#lastWeek.end));
  readonly problem = signal<string | undefined>(undefined);
  readonly use = new Loaded(
    () => fetchAppConsumption(this.api, this.#span),
    (error) => reasonOf(error, '', 'SUIVI_CONSO_PAGE.USE_FAILED'),
  );

  constructor(private readonly api: ApiClient) {}

  async search(): Promise<void> {
    const { start, end } = this.#span;
    const days = differenceInCalendarDays(end, start);
    if (days < 0) this.problem.value = translate('SUIVI_CONSO_PAGE.END_BEFORE_START');
    else if (days > MOST_DAYS) this.problem.value = translate('SUIVI_CONSO_PAGE.TOO_MANY_DAYS');
    else {
      this.problem.value = undefined;
      await this.use.load();
    }
  }

  /** Chosen days count whole; the last week begins and ends at this time of day. */
  get #span(): TimeSpan {
    const [first, last] = [this.start.peek(), this.end.peek()];
    const { start, end } = this.#lastWeek;
    if (first === formatDay(start) && last === formatDay(end)) return this.#lastWeek;
    return { start: dateOf(first) ?? start, end: endOfDay(dateOf(last) ?? end) };
  }
}
