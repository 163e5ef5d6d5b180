import { cssLength } from '../../../widgets/cssLength';
import { color, number, or, required, text } from '../../format/attributes';
import { kind } from '../../format/kind';
import { readCorners } from '../../format/looks';
import { box } from './boxes';
import styles from './effects.module.css';
import flow from './flow.module.css';

export const Opacity = box({ opacity: or(number, 1) }, ({ opacity }) => ({ opacity }));

export const ClipRRect = box(
  { borderRadius: text },
  ({ borderRadius }) => ({ borderRadius: borderRadius && readCorners(borderRadius) }),
  styles.clipped,
);

export const AspectRatio = box(
  { aspectRatio: required(number) },
  ({ aspectRatio }) => ({ aspectRatio }),
  `${styles.shaped} ${flow.wide}`,
  'all',
);

export const LimitedBox = box(
  { maxWidth: number, maxHeight: number },
  ({ maxWidth, maxHeight }) => ({ maxWidth: cssLength(maxWidth), maxHeight: cssLength(maxHeight) }),
  flow.limited,
);

export const RotatedBox = box({ quarterTurns: or(number, 0) }, ({ quarterTurns }) => ({
  width: 'fit-content',
  rotate: `${quarterTurns * 90}deg`,
}));

/** Shows how much room something will take that isn't there yet. */
export const Placeholder = kind(
  { color: or(color, 'var(--color-outline)'), strokeWidth: or(number, 2), fallbackHeight: or(number, 100) },
  ({ color, strokeWidth, fallbackHeight }) => (
    <div
      class={flow.wide}
      style={{ height: `${fallbackHeight}px`, border: `${strokeWidth}px dashed ${color}` }}
    />
  ),
);
