import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { Debouncer } from '../../../core/values/Debouncer';
import { numberOf } from '../../../core/values/fieldReaders';
import { scriptText } from '../../../script';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { amountFault } from '../../../widgets/format/amountInput';
import { stripSeparators } from '../../answers/readValidator';
import {
  condition,
  flag,
  json,
  number,
  numberValue,
  oneOf,
  or,
  text,
  textValue,
} from '../../format/attributes';
import { kind } from '../../format/kind';
import { useAfterBuild } from '../../format/useAfterBuild';
import { FieldPlace } from '../FieldPlace';
import { moneySeparator, plainAmount, readTextMask } from '../readTextMask';
import { fieldAttributes, readDecoration, useField } from '../useField';
import styles from './TextField.module.css';

const KEYBOARDS = { numeric: 'numeric', phone: 'tel', email: 'email', url: 'url' } as const;

export const TextField = kind(
  {
    ...fieldAttributes,
    name: (raw, place) => (raw === null ? '' : fieldAttributes.name(raw, place)),
    initialValue: textValue,
    debounce: or(numberValue, 400),
    mask: text,
    inputmode: oneOf(KEYBOARDS),
    obscured: flag,
    maxLines: json,
    minLines: number,
    maxLength: number,
    textAlign: oneOf({ right: 'right', center: 'center', end: 'right' } as const),
    focus: condition,
  },
  (node, place) => {
    const { initialValue, debounce, mask, minLines = 1, maxLength, disableIf } = node;
    // Null lets it grow without an end.
    const maxLines = node.maxLines === undefined ? 1 : numberOf(node.maxLines);
    const separator = moneySeparator(mask);
    const plain = separator ? (typed: string) => plainAmount(typed, separator) : stripSeparators<string>;
    const control = useRef<HTMLInputElement>(null);
    const [pause] = useState(() => new Debouncer(debounce));
    useEffect(() => () => pause.cancelDebounce(), [pause]);
    const field = useField<string>(place, {
      ...node,
      value: initialValue ?? '',
      read: (given) => (given === null ? '' : scriptText(given)),
      hold: plain,
      tells: initialValue !== undefined && 'after builds',
      beforeOnChange: (run) => pause.debounce(run),
      control,
    });
    field.send = mask === undefined ? (typed) => typed : plain;
    const follows = field.validate;
    if (separator) {
      field.validate = (typed) => {
        const amount = plain(String(typed));
        return amountFault(amount, true) ?? follows(amount);
      };
    }
    useAfterBuild(place.builds, () => {
      if (node.focus) control.current?.focus();
    });
    const rule = useMemo(() => readTextMask(mask ?? ''), [mask]);
    const look = readDecoration(node, place);
    return (
      <FieldPlace field={field}>
        <AppTextField
          {...look}
          control={control}
          value={field.value}
          onChange={(typed) => field.change(typed)}
          error={field.error.value}
          mask={rule}
          inputMode={node.inputmode}
          type={node.obscured ? 'password' : 'text'}
          autoComplete="off"
          lines={Math.max(minLines, maxLines === 1 ? 1 : 2)}
          mostLines={maxLines && Math.max(minLines, maxLines)}
          maxLength={maxLength}
          disabled={disableIf}
          boxStyle={{ ...look.boxStyle, textAlign: node.textAlign }}
        />
        {maxLength && <p class={styles.count}>{`${field.value.value.length}/${maxLength}`}</p>}
      </FieldPlace>
    );
  },
);
