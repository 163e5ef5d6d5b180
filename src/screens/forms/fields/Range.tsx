import { real, runScriptSafely } from '../../../script';
import { Slider } from '../../../widgets/fields/Slider';
import { color, numberValue, or, script, textValue } from '../../format/attributes';
import { kind } from '../../format/kind';
import flow from '../../kinds/layout/flow.module.css';

/** A slider that belongs to no form: it stands where the page's scripts put it, and only tells where it is moved to. */
export const Range = kind(
  {
    min: or(numberValue, 0),
    max: or(numberValue, 1),
    value: or(numberValue, 0),
    divisions: numberValue,
    label: textValue,
    activeColor: color,
    inactiveColor: color,
    thumbColor: color,
    onChange: script,
  },
  ({ onChange, ...slider }, { context }) => (
    <div class={flow.wide}>
      <Slider
        {...slider}
        onChange={(moved) => onChange && runScriptSafely(onChange, context, { _value: real(moved) })}
      />
    </div>
  ),
);
