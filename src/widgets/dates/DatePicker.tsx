import { addMonths, getDaysInMonth, isSameDay, isToday } from 'date-fns';
import { useRef } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { capitalize } from '../../core/values/capitalize';
import { AppTextField } from '../fields/AppTextField';
import { AppIcon } from '../icons/AppIcon';
import styles from './DatePicker.module.css';
import type { DatePickerStore } from './DatePickerStore';
import { formatIsoDate } from './dateTexts';
import { formatDate } from './formatDate';

const MONDAY = new Date(2024, 0, 1);
const ARROW_DAYS: Readonly<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -7,
  ArrowDown: 7,
};

export function DatePicker({ store, title }: { store: DatePickerStore; title: string }) {
  const { error } = store;
  const views = { days: Days, months: Months, years: Years };
  const View = views[store.view.value];
  return (
    <div class={styles.picker}>
      <AppTextField
        label={title}
        value={store.text}
        onChange={() => store.followText()}
        hint={translate('DATEPICKER.HINT')}
        error={error && translate(error)}
        mask="00-00-0000"
        inputMode="numeric"
        autoComplete="off"
      />
      <MonthBar store={store} />
      <View store={store} />
    </div>
  );
}

function MonthBar({ store }: { store: DatePickerStore }) {
  const month = store.month.value;
  const turn = (months: number, label: string, icon: 'back' | 'forward') => {
    const other = addMonths(month, months);
    return (
      <button
        type="button"
        class={styles.turn}
        aria-label={translate(label)}
        disabled={store.view.value !== 'days' || !store.isOpen(other.getFullYear(), other.getMonth())}
        onClick={() => store.showMonth(other)}
      >
        <AppIcon name={icon} size={20} />
      </button>
    );
  };
  return (
    <div class={styles.bar}>
      {turn(-1, 'DATEPICKER.PREVIOUS_MONTH', 'back')}
      <button
        type="button"
        class={styles.month}
        aria-label={`${formatDate(month, 'MMMM yyyy')}, ${translate('DATEPICKER.CHOOSE_YEAR')}`}
        onClick={() => {
          store.view.value = store.view.value === 'days' ? 'years' : 'days';
        }}
      >
        {capitalize(formatDate(month, 'MMMM yyyy'))}
        <AppIcon name="chevron-down" size={16} />
      </button>
      {turn(1, 'DATEPICKER.NEXT_MONTH', 'forward')}
    </div>
  );
}

function Days({ store }: { store: DatePickerStore }) {
  const grid = useRef<HTMLDivElement>(null);
  const month = store.month.value;
  const days = Array.from(
    { length: getDaysInMonth(month) },
    (_, index) => new Date(month.getFullYear(), month.getMonth(), index + 1),
  );
  const reachable =
    days.find((day) => store.date && isSameDay(day, store.date)) ?? days.find((day) => store.isAllowed(day));

  const moveFocus = (event: KeyboardEvent, day: Date) => {
    const steps = ARROW_DAYS[event.key];
    if (!steps) return;
    event.preventDefault();
    const target = formatIsoDate(store.step(day, steps));
    requestAnimationFrame(() => grid.current?.querySelector<HTMLElement>(`[data-day="${target}"]`)?.focus());
  };

  return (
    <div ref={grid} class={styles.days}>
      {Array.from({ length: 7 }, (_, index) => (
        <span key={index} class={styles.weekday} aria-hidden="true">
          {formatDate(new Date(2024, 0, MONDAY.getDate() + index), 'EEE')
            .charAt(0)
            .toUpperCase()}
        </span>
      ))}
      {days.map((day, index) => (
        <button
          type="button"
          key={day.getTime()}
          class={isToday(day) ? styles.today : undefined}
          style={index === 0 ? { gridColumnStart: ((day.getDay() + 6) % 7) + 1 } : undefined}
          data-day={formatIsoDate(day)}
          tabIndex={day === reachable ? 0 : -1}
          disabled={!store.isAllowed(day)}
          aria-label={formatDate(day, 'EEEE d MMMM yyyy')}
          aria-pressed={store.date !== undefined && isSameDay(day, store.date)}
          onClick={() => store.choose(day)}
          onKeyDown={(event) => moveFocus(event, day)}
        >
          {day.getDate()}
        </button>
      ))}
    </div>
  );
}

function Months({ store }: { store: DatePickerStore }) {
  const year = store.month.value.getFullYear();
  return (
    <div class={styles.months}>
      {Array.from({ length: 12 }, (_, month) => (
        <button
          type="button"
          key={month}
          disabled={!store.isOpen(year, month)}
          onClick={() => store.showMonth(new Date(year, month, 1))}
        >
          {capitalize(formatDate(new Date(year, month, 1), 'MMMM'))}
        </button>
      ))}
    </div>
  );
}

function Years({ store }: { store: DatePickerStore }) {
  const shown = store.month.value.getFullYear();
  return (
    <div class={styles.years}>
      {store.years.map((year) => (
        <button
          type="button"
          key={year}
          ref={year === shown ? scrollIntoView : undefined}
          aria-pressed={year === shown}
          onClick={() => store.showYear(year)}
        >
          {year}
        </button>
      ))}
    </div>
  );
}

function scrollIntoView(button: HTMLElement | null): void {
  button?.scrollIntoView({ block: 'center' });
}
