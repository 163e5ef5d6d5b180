import { cssLength } from '../cssLength';
import styles from './SegmentedTabs.module.css';
import { SelectorOptionTile, type TileColors } from './SelectorOptionTile';

interface SegmentedTabsProps<Key extends string> {
  /** What is chosen here, for those who can't see it. */
  label: string | undefined;
  segments: readonly { key: Key; label: string }[];
  selectedKey: Key | undefined;
  onChange: (key: Key) => unknown;
  selected?: TileColors;
  unselected?: TileColors;
  /** Of its corners, in pixels. */
  radius?: number;
}

/** A switch between the parts of a page, or between a few answers. */
export function SegmentedTabs<Key extends string>(props: SegmentedTabsProps<Key>) {
  const { label, segments, selectedKey, onChange, radius, ...colors } = props;
  return (
    <fieldset class={styles.tabs} style={{ borderRadius: cssLength(radius) }} aria-label={label}>
      {segments.map((segment) => (
        <SelectorOptionTile
          {...colors}
          key={segment.key}
          label={segment.label}
          isSelected={segment.key === selectedKey}
          onTap={() => onChange(segment.key)}
        />
      ))}
    </fieldset>
  );
}
