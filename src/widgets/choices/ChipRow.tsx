import { imageFromSource } from '../images/imageFromSource';
import { SkeletonBox } from '../skeletons/SkeletonBox';
import styles from './ChipRow.module.css';

interface ChipRowProps<Key extends string | number> {
  /** What is chosen here, for those who can't see it. */
  label: string;
  chips: readonly { key: Key; label: string; image?: string }[];
  selected: readonly Key[];
  onSelect: (key: Key) => unknown;
  /** More are on their way. */
  isLoading?: boolean;
  /** All are in sight, on as many lines as they need. */
  wraps?: boolean;
}

/** A few words to choose from, side by side. Those that find no room are a swipe away. */
export function ChipRow<Key extends string | number>(props: ChipRowProps<Key>) {
  const { label, chips, selected, onSelect, isLoading = false, wraps = false } = props;
  return (
    <fieldset class={`${styles.chips} ${wraps ? styles.wrapped : ''}`} aria-label={label}>
      {chips.map((chip) => (
        <button
          key={chip.key}
          type="button"
          class={styles.chip}
          aria-pressed={selected.includes(chip.key)}
          onClick={({ currentTarget }) => {
            currentTarget.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'center' });
            onSelect(chip.key);
          }}
        >
          {chip.image && imageFromSource(chip.image, { width: 28, height: 28, fit: 'cover' })}
          {chip.label}
        </button>
      ))}
      {isLoading && <SkeletonBox width={240} height={44} radius={22} />}
    </fieldset>
  );
}
