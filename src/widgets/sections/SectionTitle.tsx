import type { ComponentChildren } from 'preact';
import { AppIcon, type IconName } from '../icons/AppIcon';
import styles from './SectionTitle.module.css';

interface SectionTitleProps {
  title: ComponentChildren;
  /** Such as "See all"; shown only where a tap leads somewhere. */
  actionLabel?: string;
  icon?: IconName;
  onTap?: () => unknown;
}

/** Heads a section of a page, and may lead to all that it shows a part of. */
export function SectionTitle({ title, actionLabel, icon = 'chevron-right', onTap }: SectionTitleProps) {
  return (
    <div class={styles.row}>
      <h2 class={styles.title}>{title}</h2>
      {actionLabel && onTap && (
        <button type="button" class={styles.action} onClick={onTap}>
          {actionLabel}
          <AppIcon name={icon} size={16} />
        </button>
      )}
    </div>
  );
}
