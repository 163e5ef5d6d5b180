import type { ComponentChildren } from 'preact';
import { AppIcon } from '../icons/AppIcon';
import { IconCaption } from '../icons/IconCaption';
import styles from './SelectableCaptionButton.module.css';

interface SelectableCaptionButtonProps {
  /** Those of one group exclude each other. */
  group: string;
  image: ComponentChildren;
  label: string;
  isSelected: boolean;
  onSelect: () => unknown;
  /** Which side of the caption the tick stands on. */
  tick?: 'start' | 'end';
}

/** One of a few choices that lie side by side, with a tick on the chosen one. */
export function SelectableCaptionButton(props: SelectableCaptionButtonProps) {
  const { group, image, label, isSelected, onSelect, tick = 'start' } = props;
  return (
    <label class={styles.choice} data-tick={tick}>
      <input type="radio" name={group} checked={isSelected} onChange={onSelect} />
      <AppIcon name={isSelected ? 'success' : 'ring'} class={styles.tick} />
      <IconCaption image={image} caption={label} />
    </label>
  );
}
