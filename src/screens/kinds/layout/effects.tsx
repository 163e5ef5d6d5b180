import { useLayoutEffect, useRef } from 'preact/hooks';
import { cssLength } from '../../../widgets/cssLength';
import { color, node, number, or, required, text } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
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

/** Takes the room of what is seen: what lies on its side is as wide as it was high. */
export const RotatedBox = kind(
  { quarterTurns: or(number, 0), child: node },
  ({ quarterTurns, child }, place) => {
    const isOnSide = quarterTurns % 2 !== 0;
    const turned = useRef<HTMLDivElement>(null);
    useLayoutEffect(() => {
      const content = turned.current;
      const room = content?.parentElement;
      if (!isOnSide || !room) return;
      const observer = new ResizeObserver(() => {
        room.style.width = `${content.offsetHeight}px`;
        room.style.height = `${content.offsetWidth}px`;
      });
      observer.observe(content);
      return () => observer.disconnect();
    }, [isOnSide]);
    return (
      <div key={isOnSide} class={isOnSide ? styles.onSide : undefined}>
        <div ref={turned} class={styles.turned} style={{ rotate: `${quarterTurns * 90}deg` }}>
          {drawNode(child, place)}
        </div>
      </div>
    );
  },
  'own',
);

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
