import type { CSSProperties } from 'preact';
import { useId } from 'preact/hooks';
import { isRecord } from '../../../core/values/fieldReaders';
import { fromScript, scriptText, toScript } from '../../../script';
import { FieldFrame } from '../../../widgets/fields/FieldFrame';
import { Options, type SelectOption } from '../../../widgets/fields/SelectField';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import {
  type AttributeType,
  alignment,
  boolean,
  color,
  json,
  node,
  number,
  or,
  text,
  value,
} from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { readCorners, readTextStyle } from '../../format/looks';
import { shadowOf } from '../../format/shadowOf';
import { resolveValue } from '../../scripts/resolveValue';
import { translateText } from '../../scripts/translateText';
import { FieldPlace } from '../FieldPlace';
import { isSameAnswer } from '../isSameAnswer';
import { fieldAttributes, readDecoration, useField } from '../useField';
import styles from './Dropdown.module.css';
import beside from './picker.module.css';

interface Item extends SelectOption {
  /** What scripts get when it is chosen. */
  key: unknown;
}

/** Written in the screen, or computed: then their names are data, such as what another person has typed. */
const items: AttributeType<string> = (raw, place) => {
  const isComputed = typeof raw === 'string';
  const given = isComputed ? fromScript(value(raw, place)) : raw;
  const nameOf = (label: unknown) => {
    if (!isComputed) return scriptText(resolveValue(label, place.context) ?? '');
    const name = scriptText(label ?? '');
    return /^%[\w.]+$/.test(name) ? translateText(place.context.texts, name.slice(1)) : name;
  };
  const rows = (Array.isArray(given) ? given : []).filter(isRecord).map((item, index) => ({
    key: item.key ?? item.value ?? null,
    value: String(index),
    label: nameOf(item.label),
    disabled: item.enabled === false,
  }));
  // As a text the list is the same as long as nothing in it has changed.
  return JSON.stringify(rows);
};

const attributes = {
  ...fieldAttributes,
  initialValue: value,
  items,
  style: json,
  align: alignment,
  icon: node,
  iconSize: or(number, 24),
  iconEnabledColor: color,
  iconDisabledColor: color,
  focusColor: color,
  dense: or(boolean, true),
  dropdownColor: color,
  borderRadius: text,
  elevation: number,
};

/** One answer out of a list, which the phone shows in its own way unless the page gives the list a look. */
export const Dropdown = kind(attributes, (node, place) => {
  const { style, align, icon, iconSize, disableIf, focusColor, dense } = node;
  const id = useId();
  const field = useField<unknown>(place, {
    ...node,
    value: toScript(node.initialValue),
    tells: node.initialValue !== undefined && 'after builds',
  });
  const { prefix, suffix, hint, boxStyle, ...look } = readDecoration(node, place);
  const options: Item[] = JSON.parse(node.items);
  const optionOf = (answer: unknown) => options.find(({ key }) => isSameAnswer(key, answer));
  const chosen = optionOf(field.value.value);
  // What another field offers no longer, such as the town of another region, is no answer.
  field.answerOf = (answer) => (optionOf(answer) ? answer : null);
  const { validate } = field;
  field.validate = (answer) => validate(field.answerOf(answer));
  const menu = readMenu(node);
  return (
    <FieldPlace field={field}>
      <FieldFrame
        {...look}
        id={id}
        error={field.error.value}
        boxStyle={{ ...boxStyle, isolation: 'isolate', minHeight: dense ? undefined : '76px' }}
      >
        {prefix && <span class={beside.side}>{prefix}</span>}
        <span
          class={`${styles.shown} ${chosen ? beside.shown : beside.hint}`}
          style={{ ...readTextStyle(style), textAlign: align?.justifyContent as 'start' | undefined }}
        >
          {chosen ? chosen.label : hint}
        </span>
        <select
          id={id}
          class={`${beside.picker} ${menu ? styles.own : ''}`}
          style={menu && { ...readTextStyle(style), ...menu }}
          aria-label={look.label ? undefined : hint}
          disabled={disableIf}
          value={chosen?.value ?? ''}
          onChange={({ currentTarget }) => field.change(toScript(options[Number(currentTarget.value)]?.key))}
        >
          <Options options={options} value={chosen?.value} hint={hint} />
        </select>
        {focusColor && <span class={styles.focus} style={{ background: focusColor }} />}
        <span
          class={beside.side}
          style={{ color: disableIf ? node.iconDisabledColor : node.iconEnabledColor }}
        >
          {suffix}
          {icon ? drawNode(icon, place) : <AppIcon name="chevron-down" size={iconSize} />}
        </span>
      </FieldFrame>
    </FieldPlace>
  );
});

interface Menu {
  dropdownColor?: string;
  borderRadius?: string;
  elevation?: number;
}

/** Nothing when the page leaves it to the phone how the list looks. */
function readMenu({ dropdownColor, borderRadius, elevation }: Menu): CSSProperties | undefined {
  if (!dropdownColor && !borderRadius && elevation === undefined) return undefined;
  const corners = borderRadius && readCorners(borderRadius);
  return {
    '--menu': dropdownColor,
    '--corners': corners,
    '--shadow': shadowOf(elevation ?? 8),
  } as CSSProperties;
}
