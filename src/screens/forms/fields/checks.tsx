import type { CSSProperties } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import switchStyles from '../../../widgets/fields/SwitchRow.module.css';
import { color, flag, node, value } from '../../format/attributes';
import { drawNode } from '../../format/drawNode';
import { kind, type ScreenKind } from '../../format/kind';
import { FieldPlace } from '../FieldPlace';
import { fieldAttributes, readDecoration, useField } from '../useField';
import styles from './checks.module.css';

/** Yes or no, with a title beside it. */
function check(isSwitch: boolean): ScreenKind {
  return kind(
    {
      ...fieldAttributes,
      initialValue: value,
      title: node,
      subtitle: node,
      activeColor: color,
      checkColor: color,
      tristate: flag,
      inactiveThumbColor: color,
      inactiveTrackColor: color,
    },
    (attributes, place) => {
      const {
        initialValue,
        title,
        subtitle,
        activeColor,
        checkColor,
        tristate,
        inactiveTrackColor,
        disableIf,
      } = attributes;
      const control = useRef<HTMLInputElement>(null);
      const field = useField<boolean | null>(place, {
        ...attributes,
        value: initialValue === true,
        read: (given) => (tristate && given === null ? null : given === true),
        // A box always starts with an answer, a switch only when it is on.
        tells: (!isSwitch || initialValue === true) && 'after builds',
        control,
      });
      const isOn = field.value.value;
      useEffect(() => {
        if (control.current) control.current.indeterminate = isOn === null;
      }, [isOn]);
      const offLook = {
        background: inactiveTrackColor,
        '--thumb': attributes.inactiveThumbColor,
      } as CSSProperties;
      const next = () => (tristate && isOn ? null : isOn === false);
      const { label, labelStyle, prefix, suffix, boxStyle } = readDecoration(attributes, place);
      return (
        <FieldPlace field={field} label={title && label} labelStyle={labelStyle} error={field.error.value}>
          <label class={styles.row} style={boxStyle}>
            {prefix}
            <input
              ref={control}
              class={isSwitch ? styles.hidden : `${styles.box} ${checkColor ? styles.drawn : ''}`}
              style={{ '--active': activeColor, color: checkColor } as CSSProperties}
              type="checkbox"
              role={isSwitch ? 'switch' : undefined}
              checked={isOn === true}
              disabled={disableIf}
              onChange={() => field.change(next())}
            />
            <span class={styles.texts}>
              {title ? drawNode(title, place) : label}
              {subtitle && <span class={styles.subtitle}>{drawNode(subtitle, place)}</span>}
            </span>
            {isSwitch && (
              <span
                class={switchStyles.track}
                style={isOn ? { background: activeColor ?? 'var(--color-primary)' } : offLook}
                data-on={isOn === true}
              />
            )}
            {suffix}
          </label>
        </FieldPlace>
      );
    },
  );
}

export const Checkbox = check(false);
export const Switch = check(true);
