import { useMemo } from 'preact/hooks';
import { isRecord } from '../../../core/values/fieldReaders';
import {
  boolean,
  color,
  insets,
  json,
  node,
  or,
  required,
  script,
  text,
  value,
} from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { readShape } from '../../format/looks';
import { FieldPlace } from '../FieldPlace';
import { isSameAnswer } from '../isSameAnswer';
import { useField } from '../useField';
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

    function choose(item: unknown): void {
      const chosen = listOf(field.value.peek());
      const others = chosen.filter((other) => !isSameAnswer(other, item));
      const isChosen = others.length < chosen.length;
      // A new list each time: nobody would notice a change within the old one.
      if (multiple) field.change(isChosen ? others : [...chosen, item]);
      else field.change(isChosen && canUnselect ? null : item);
    }

    const choice = {
      isChosen: (item: unknown) => listOf(field.value.value).some((chosen) => isSameAnswer(chosen, item)),
      choose,
      chosenLook: { background: node.selectedColor, ...readOutline(node.selectedShape) },
      otherLook: readOutline(node.unselectedShape),
    };
    const within = useMemo(() => ({ ...place, choice }), [place, field, node]);
    return <FieldPlace>{drawNode(child, within)}</FieldPlace>;
  },
  'held',
);

export const SelectorItem = kind(
  { value: or(value, ''), insetPadding: insets, child: node },
  ({ value, insetPadding = '4px', child }, place) => {
    const { choice } = place;
    const isChosen = choice?.isChosen(value) ?? false;
    return (
      <button
        type="button"
        class={styles.item}
        style={{ padding: insetPadding, ...(isChosen ? choice?.chosenLook : choice?.otherLook) }}
        aria-pressed={isChosen}
        onClick={() => choice?.choose(value)}
      >
        {drawNode(child, place)}
      </button>
    );
  },
  'held',
);

function listOf(given: unknown): unknown[] {
  if (Array.isArray(given)) return given;
  return given === null || given === undefined ? [] : [given];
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
