import type { ComponentChildren } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { AmountChips } from '../../widgets/choices/AmountChips';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { editAmount, takesDecimals } from '../../widgets/format/amountInput';
import { buildAmountSuggestionChips } from '../../widgets/format/amountSuggestions';
import { currencySide } from '../../widgets/format/formatMoney';
import { type AmountEntry, limitsText } from './AmountEntry';
import styles from './AmountField.module.css';

interface AmountFieldProps {
  entry: AmountEntry;
  label?: string;
  /** For a step that asks for nothing else. */
  autoFocus?: boolean;
  /** Stands at the field's side, such as the choice of a currency. */
  children?: ComponentChildren;
}

/** Asks how much: a field, its limits or what is wrong beneath it, and usual amounts. */
export function AmountField(props: AmountFieldProps) {
  const { entry, label = translate('ENTER_AMOUNT'), autoFocus, children } = props;
  const { limits, currency, isWhole, suggestions } = entry.rules.value;
  const error = entry.error.value;
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => {
    if (autoFocus) field.current?.focus();
  }, []);
  return (
    <div class={styles.amount}>
      <div class={styles.row}>
        <AppTextField
          label={label}
          value={entry.text}
          error={error}
          {...currencySide(currency)}
          mask={editAmount}
          inputMode={isWhole || !takesDecimals() ? 'numeric' : 'decimal'}
          autoComplete="off"
          control={field}
          required
        />
        {children}
      </div>
      {limits && !error && <p class={styles.limits}>{limitsText(limits)}</p>}
      {suggestions && (
        <AmountChips
          label={label}
          suggestions={buildAmountSuggestionChips(suggestions, { currency })}
          currentAmount={entry.amount.value}
          onSelect={({ value }) => entry.fill(value)}
        />
      )}
    </div>
  );
}
