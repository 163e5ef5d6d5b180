import { cssLength } from '../cssLength';
import styles from './IonGlyph.module.css';

interface IonGlyphProps {
  name: string;
  /** "outline" or "sharp"; the filled one otherwise. */
  fill?: string;
  size?: number;
  color?: string;
}

/** An icon by the name that the Ionicons have for it. One that they lack shows nothing. */
export function IonGlyph({ name, fill = 'solid', size = 24, color }: IonGlyphProps) {
  const file = (fill === 'solid' ? name : `${name}-${fill}`).replace(/[^\w-]/g, '');
  const edge = cssLength(size);
  const mask = `url("/assets/v1/ionicons/${file}.svg") center / contain no-repeat`;
  return (
    <span
      class={styles.glyph}
      style={{ width: edge, height: edge, background: color, mask }}
      aria-hidden="true"
    />
  );
}
