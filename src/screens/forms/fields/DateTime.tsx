import { useId, useRef } from 'preact/hooks';
import { parseDateOrNull } from '../../../script';
import { formatDate } from '../../../widgets/dates/formatDate';
import { FieldFrame } from '../../../widgets/fields/FieldFrame';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { or, text, value } from '../../format/attributes';
import { kind } from '../../format/kind';
import { FieldPlace } from '../FieldPlace';
import { fieldAttributes, readDecoration, useField } from '../useField';
import styles from './picker.module.css';

interface Picker {
  type: 'datetime-local' | 'date' | 'time';
  /** How the browser's control writes its value. */
  written: string;
  shown: string;
}

const DATE: Picker = { type: 'date', written: 'yyyy-MM-dd', shown: 'dd/MM/yyyy' };
const PICKERS: Record<string, Picker> = {
  both: { type: 'datetime-local', written: "yyyy-MM-dd'T'HH:mm", shown: 'dd/MM/yyyy HH:mm' },
  time: { type: 'time', written: 'HH:mm', shown: 'HH:mm' },
};

/** A date, a time or both, picked in the phone's own way. */
export const DateTime = kind(
  { ...fieldAttributes, initialValue: value, input: or(text, 'both'), format: text },
  (node, place) => {
    const id = useId();
    const control = useRef<HTMLInputElement>(null);
    const initial = readMoment(node.initialValue);
    const field = useField<Date | null>(place, {
      ...node,
      value: initial,
      read: readMoment,
      tells: initial !== null && 'after builds',
      control,
    });
    const picker = Object.hasOwn(PICKERS, node.input) ? PICKERS[node.input]! : DATE;
    const { prefix, suffix, hint, ...look } = readDecoration(node, place);
    const date = field.value.value;
    return (
      <FieldPlace field={field}>
        <FieldFrame id={id} {...look} error={field.error.value}>
          {prefix && <span class={styles.side}>{prefix}</span>}
          <span class={date ? styles.shown : styles.hint}>
            {date ? formatDate(date, node.format ?? picker.shown) : hint}
          </span>
          <input
            ref={control}
            id={id}
            class={styles.picker}
            type={picker.type}
            value={date ? formatDate(date, picker.written) : ''}
            disabled={node.disableIf}
            onClick={({ currentTarget }) => currentTarget.showPicker?.()}
            onInput={({ currentTarget }) => field.change(readPicked(currentTarget.value))}
          />
          <span class={styles.side}>{suffix ?? <AppIcon name="calendar" size={20} />}</span>
        </FieldFrame>
      </FieldPlace>
    );
  },
);

function readMoment(given: unknown): Date | null {
  if (given instanceof Date) return given;
  return typeof given === 'string' ? parseDateOrNull(given) : null;
}

/** A time alone is one of today. */
function readPicked(written: string): Date | null {
  if (!/^\d\d:/.test(written)) return parseDateOrNull(written);
  return parseDateOrNull(`${formatDate(new Date(), DATE.written)}T${written}`);
}
