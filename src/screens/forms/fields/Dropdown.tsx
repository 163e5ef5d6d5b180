import { isRecord } from '../../../core/values/fieldReaders';
import { fromScript, textOf, toScript } from '../../../script';
import { SelectField, type SelectOption } from '../../../widgets/fields/SelectField';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { type AttributeType, alignment, color, json, node, number, or, value } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind } from '../../format/kind';
import { readTextStyle } from '../../format/looks';
import { resolveValue } from '../../scripts/resolveValue';
import { translateText } from '../../scripts/translateText';
import { FieldPlace } from '../FieldPlace';
import { isSameAnswer } from '../isSameAnswer';
import { fieldAttributes, readDecoration, useField } from '../useField';

interface Item extends SelectOption {
  /** What scripts get when it is chosen. */
  key: unknown;
}

/** Written in the screen, or computed: then their names are data, such as what another person has typed. */
const items: AttributeType<string> = (raw, place) => {
  const isComputed = typeof raw === 'string';
  const given = isComputed ? fromScript(value(raw, place)) : raw;
  const nameOf = (label: unknown) => {
    if (!isComputed) return textOf(resolveValue(label, place.context) ?? '');
    const name = textOf(label ?? '');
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
  iconSize: or(number, 20),
  iconEnabledColor: color,
  iconDisabledColor: color,
};

/** One answer out of a list, which the phone shows in its own way. */
export const Dropdown = kind(attributes, (node, place) => {
  const { style, align, icon, iconSize, disableIf } = node;
  const iconColor = disableIf ? node.iconDisabledColor : node.iconEnabledColor;
  const field = useField<unknown>(place, {
    ...node,
    value: toScript(node.initialValue),
    tells: node.initialValue !== undefined && 'after builds',
  });
  const { suffix, ...look } = readDecoration(node, place);
  const options: Item[] = JSON.parse(node.items);
  const optionOf = (answer: unknown) => options.find(({ key }) => isSameAnswer(key, answer));
  const chosen = optionOf(field.value.value);
  // What another field offers no longer, such as the town of another region, is no answer.
  field.answerOf = (answer) => (optionOf(answer) ? answer : null);
  const { validate } = field;
  field.validate = (answer) => validate(field.answerOf(answer));
  return (
    <FieldPlace>
      <SelectField
        {...look}
        options={options}
        value={chosen?.value}
        onChange={(index) => field.change(toScript(options[Number(index)]?.key))}
        error={field.error.value}
        disabled={disableIf}
        textStyle={{ ...readTextStyle(style), textAlign: align?.justifyContent as 'start' | undefined }}
        arrow={
          <span style={{ display: 'flex', color: iconColor }}>
            {icon ? drawNode(icon, place) : (suffix ?? <AppIcon name="chevron-down" size={iconSize} />)}
          </span>
        }
      />
    </FieldPlace>
  );
});
