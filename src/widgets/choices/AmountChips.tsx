import type { AmountSuggestion } from '../format/amountSuggestions';
import styles from './AmountChips.module.css';

interface AmountChipsProps {
  /** What the chips are for, for those who can't see it. */
  label: string;
  suggestions: readonly AmountSuggestion[];
  /** Its chip is marked. */
  currentAmount: number | undefined;
  onSelect: (suggestion: AmountSuggestion) => unknown;
}

/** Usual amounts, each one tap away. */
export function AmountChips({ label, suggestions, currentAmount, onSelect }: AmountChipsProps) {
  return (
    <fieldset class={styles.chips} aria-label={label}>
      {suggestions.map((suggestion) => (
        <button
          key={suggestion.key}
          type="button"
          class={styles.chip}
          aria-pressed={suggestion.value === currentAmount}
          onClick={() => onSelect(suggestion)}
        >
          {suggestion.label}
        </button>
      ))}
    </fieldset>
  );
}
