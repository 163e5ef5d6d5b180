import { isNumber, real, scriptNumber, scriptText } from '../../../script';
import { Slider } from '../../../widgets/fields/Slider';
import { color, json, number, oneOf, required, text, value } from '../../format/attributes';
import { kind } from '../../format/kind';
import { readTextStyle } from '../../format/looks';
import { FieldPlace } from '../FieldPlace';
import { fieldAttributes, readDecoration, useField } from '../useField';
import styles from './FormSlider.module.css';

const SHOWN = { all: ['min', 'current', 'max'], minMax: ['min', 'max'], current: ['current'] };

/** A number between two others. */
export const FormSlider = kind(
  {
    ...fieldAttributes,
    // Null stays null: its page wants to hear of no answer before the customer gives one.
    initialValue: (raw, place) => (raw === null ? raw : value(raw, place)),
    min: required(number),
    max: required(number),
    divisions: number,
    label: text,
    displayValues: oneOf(SHOWN),
    textStyle: json,
    minTextStyle: json,
    maxTextStyle: json,
    activeColor: color,
    inactiveColor: color,
  },
  (node, place) => {
    const { min, max, initialValue = min, displayValues = [] } = node;
    const withinBounds = (given: unknown) => {
      const wanted = isNumber(given) ? scriptNumber(given) : min;
      return Math.min(Math.max(wanted, min), max);
    };
    const field = useField<number>(place, {
      ...node,
      value: withinBounds(initialValue),
      read: withinBounds,
      hold: real,
      tells: initialValue !== null && 'after builds',
    });
    field.answerOf = real;
    const current = field.value.value;
    const texts = {
      min: <span style={readTextStyle(node.minTextStyle)}>{scriptText(min)}</span>,
      current: (
        <strong style={readTextStyle(node.textStyle)}>{scriptText(Number(current.toFixed(2)))}</strong>
      ),
      max: <span style={readTextStyle(node.maxTextStyle)}>{scriptText(max)}</span>,
    };
    const { label, labelStyle, prefix, suffix, boxStyle } = readDecoration(node, place);
    return (
      <FieldPlace field={field} label={label} labelStyle={labelStyle} error={field.error.value}>
        <div class={styles.row} style={boxStyle}>
          {prefix}
          <div class={styles.scale}>
            <Slider
              {...{ min, max, divisions: node.divisions, label: node.label, value: current }}
              activeColor={node.activeColor}
              inactiveColor={node.inactiveColor}
              disabled={node.disableIf}
              name={label}
              onChange={(moved) => field.change(moved)}
            />
            {displayValues.length > 0 && (
              <div class={styles.values}>
                {(['min', 'current', 'max'] as const).map((name) => (
                  <span key={name}>{displayValues.includes(name) && texts[name]}</span>
                ))}
              </div>
            )}
          </div>
          {suffix}
        </div>
      </FieldPlace>
    );
  },
);
