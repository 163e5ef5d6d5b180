import { useLayoutEffect, useMemo, useState } from 'preact/hooks';
import { isRecord } from '../../../core/values/fieldReaders';
import {
  boolean,
  color,
  insets,
  json,
  node,
  or,
  required,
  type ScreenNode,
  script,
  text,
  value,
} from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { readShape } from '../../format/looks';
import flow from '../../kinds/layout/flow.module.css';
import { roomAskedBy, spreadsAcross } from '../../kinds/layout/roomOf';
import { FieldPlace } from '../FieldPlace';
import { useField } from '../useField';
import { listOf, SelectedThings } from './SelectedThings';
import styles from './Selector.module.css';

/** One answer or several out of things of any look, which lie anywhere within it. */
export const Selector = kind(
  {
    name: required(text),
    multiple: required(boolean),
    canUnselect: or(boolean, true),
    initialValue: value,
    selectedColor: color,
    selectedShape: json,
    unselectedShape: json,
    child: node,
    onChange: script,
  },
  (node, place) => {
    const { multiple, canUnselect, initialValue, child } = node;
    const field = useField<unknown>(place, {
      ...node,
      value: multiple ? listOf(initialValue) : (initialValue ?? null),
      read: (given) => (multiple ? listOf(given) : given),
      tells: 'at first',
    });

    const [choice] = useState(
      () => new SelectedThings(field, { multiple, canUnselect, origins: place.form?.origins }),
    );
    const within = useMemo(() => {
      const chosen = { background: node.selectedColor, ...readOutline(node.selectedShape) };
      return {
        ...place,
        choice,
        choiceLooks: { chosen, other: readOutline(node.unselectedShape) },
        lists: [],
      };
    }, [place, choice, node]);
    return <FieldPlace room={roomFor(child)}>{drawNode(child, within)}</FieldPlace>;
  },
  'held',
);

export const SelectorItem = kind(
  { value: or(value, ''), insetPadding: insets, child: node },
  ({ value, insetPadding = '4px', child }, place) => {
    const { choice, choiceLooks, lists = [] } = place;
    const thing = useMemo(() => ({ item: value, lists }), [value, place.lists]);
    useLayoutEffect(() => choice?.offer(thing), [choice, thing]);
    const isChosen = choice?.isChosen(value) ?? false;
    return (
      <button
        type="button"
        class={`${styles.item} ${roomFor(child)} ${spreadsAcross(child) ? flow.wide : ''}`}
        style={{ padding: insetPadding, ...(isChosen ? choiceLooks?.chosen : choiceLooks?.other) }}
        aria-pressed={isChosen}
        onClick={() => choice?.choose(thing)}
      >
        {drawNode(child, place)}
      </button>
    );
  },
  'held',
);

function roomFor(child: ScreenNode | undefined): string {
  const room = roomAskedBy(child);
  return room && `${flow.box} ${room}`;
}

/** A border needs both a colour and a width. */
function readOutline(shape: unknown) {
  if (!isRecord(shape)) return {};
  const side = isRecord(shape.side) ? shape.side : {};
  const { color, width } = side;
  const isDrawn = typeof color === 'string' && typeof width === 'number';
  const line = isDrawn ? { color, width: width < 0 ? 1 : width, style: 'solid' } : {};
  return readShape({ ...shape, side: line }, { width: 1 });
}
