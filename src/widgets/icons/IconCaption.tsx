import type { ComponentChildren } from 'preact';
import styles from './IconCaption.module.css';

interface IconCaptionProps {
  image: ComponentChildren;
  caption: ComponentChildren;
  /** Side by side; otherwise the image stands above. */
  direction?: 'vertical' | 'horizontal';
}

/** An image and what it stands for. */
export function IconCaption({ image, caption, direction = 'vertical' }: IconCaptionProps) {
  return (
    <span class={`${styles.pair} ${styles[direction]}`}>
      {image}
      <span>{caption}</span>
    </span>
  );
}
