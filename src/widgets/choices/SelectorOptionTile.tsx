import type { CSSProperties } from 'preact';
import styles from './SelectorOptionTile.module.css';

/** `color` is that of the words. */
export type TileColors = Pick<CSSProperties, 'color' | 'background'>;

interface SelectorOptionTileProps {
  label: string;
  isSelected: boolean;
  onTap: () => unknown;
  /** The theme's own colours, when absent. */
  selected?: TileColors;
  unselected?: TileColors;
}

/** One of several answers that lie side by side. */
export function SelectorOptionTile(props: SelectorOptionTileProps) {
  const { label, isSelected, onTap, selected, unselected } = props;
  return (
    <button
      type="button"
      class={styles.tile}
      aria-pressed={isSelected}
      style={isSelected ? selected : unselected}
      onClick={onTap}
    >
      {label}
    </button>
  );
}
