import type { ComponentChildren } from 'preact';
import { useSingleRun } from '../../widgets/useSingleRun';
import styles from './InfoCard.module.css';

interface InfoCardProps {
  /** Tints the ground behind the picture. */
  color: string;
  top: ComponentChildren;
  title?: ComponentChildren;
  footer?: ComponentChildren;
  /** Without it the card only informs. */
  onTap?: () => unknown;
}

/** A picture with a few words beneath. It is as wide as the place that it is given. */
export function InfoCard({ color, top, title, footer, onTap }: InfoCardProps) {
  const { run } = useSingleRun(onTap);
  const content = (
    <>
      <span class={styles.top}>{top}</span>
      {(title || footer) && (
        <span class={styles.texts}>
          {title}
          {footer}
        </span>
      )}
    </>
  );
  const look = { class: styles.card, style: { '--card-color': color } };
  return onTap ? (
    <button type="button" {...look} onClick={run}>
      {content}
    </button>
  ) : (
    <div {...look}>{content}</div>
  );
}
