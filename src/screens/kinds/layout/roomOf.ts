import type { ScreenNode } from '../../format/attributes';
import { isHigh } from '../../format/isHigh';
import { isWide } from '../../format/isWide';
import flow from './flow.module.css';

/** The look of an element, or of a box around it, that takes as much of the free room as the element is meant to. */
export function roomOf(node: ScreenNode | undefined): string {
  const across = node?.width ? flow.sized : isWide(node) ? flow.wide : '';
  return `${across} ${isHigh(node) ? flow.high : ''}`;
}
