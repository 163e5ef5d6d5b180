import type { ScreenNode } from '../../format/attributes';
import { takesAll } from '../../format/takesAll';
import flow from './flow.module.css';

/** The look of an element, or of a box around it, that takes as much of the free room as the element is meant to. */
export function roomOf(node: ScreenNode | undefined): string {
  const across = node?.width ? flow.sized : takesAll('width', node) ? flow.wide : '';
  return `${across} ${takesAll('height', node) ? flow.high : ''}`;
}
