import type { CSSProperties } from 'preact';
import { cssLength } from '../../../widgets/cssLength';
import { alignment, color, insets, json, node, number, script, size } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { isWide } from '../../format/isWide';
import { kind } from '../../format/kind';
import { readLimits, readShape } from '../../format/looks';
import { Tappable } from '../Tappable';
import styles from './flow.module.css';

/** A box that can be coloured, sized and tapped. */
export const Container = kind(
  {
    alignment,
    color,
    constraints: json,
    margin: insets,
    padding: insets,
    child: node,
    click_event: script,
    size,
    width: number,
    height: number,
    shape: json,
  },
  (
    { alignment, color, constraints, margin, padding, child, click_event, size, width, height, shape },
    place,
  ) => {
    const style: CSSProperties = {
      ...(alignment && { display: 'flex', ...alignment }),
      ...readLimits(constraints),
      ...readShape(shape, { width: 1, color: 'var(--color-surface)' }),
      background: color,
      margin,
      padding,
      width: size.width ?? cssLength(width),
      height: size.height ?? cssLength(height),
    };
    const fills = !style.width && (alignment || !child || isWide(child));
    const isLimited = style.height || style.maxHeight;
    const look = style.height && !alignment ? styles.filled : isLimited ? styles.limited : styles.box;
    return (
      <Tappable
        context={place.context}
        script={click_event}
        class={`${look} ${fills ? styles.wide : ''}`}
        style={style}
        data-whole={!style.height && (alignment || !child) ? true : undefined}
      >
        {drawNode(child, place)}
      </Tappable>
    );
  },
);
