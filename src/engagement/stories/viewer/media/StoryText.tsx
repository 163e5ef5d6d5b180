import { useEffect } from 'preact/hooks';
import type { MediaProps } from './MediaProps';
import styles from './media.module.css';

/** A few words, on the theme's own colour. */
export function StoryText({ slide: { caption, title }, onState }: MediaProps) {
  useEffect(() => onState('ready'), []);
  return <p class={styles.text}>{caption ?? title}</p>;
}
