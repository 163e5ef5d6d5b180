import { EventTracker } from '../../backend/EventTracker';
import { container } from '../../core/Container';
import { fieldsOf } from '../../core/values/fieldReaders';
import { fromScript, type ScriptNative, scriptText } from '../../script';
import type { PageData } from './ScriptContext';
import type { ScriptForm } from './ScriptForm';
import { callPlatform } from './taps';
import { type TextTables, translateText } from './translateText';

type Natives = Iterable<[name: string, native: ScriptNative]>;

/** How scripts reach what their page holds. */
export function innerNatives({ state, forms, input, output, extra }: PageData): Natives {
  const findForm = (name: unknown): ScriptForm | undefined => forms.get(String(name));
  const natives: Record<string, ScriptNative> = {
    state: () => state,
    stateSet: (args) => {
      const [only] = args;
      if (args.length === 1 && only instanceof Map) state.setAll(only);
      else state.set(textKey(args.at(-2)), args.at(-1));
      return true;
    },
    stateGet: (args) => state.get(args[args.length > 1 ? 1 : 0]),
    formSetField: (args) => {
      const [form, field, value] = args;
      if (args.length < 3) return false;
      findForm(form)?.fields.get(String(field))?.change(value);
      return true;
    },
    formGetField: (args, interpreter) => {
      const [form, field] = args;
      return args.length < 2 ? null : findForm(form)?.fields.get(String(field))?.answerFor(interpreter);
    },
    formReset: (args) => {
      if (args.length) findForm(args[0])?.reset();
      return null;
    },
    formData: ([form = ''], interpreter) => findForm(form)?.read(interpreter),
    _I_: () => input,
    _O_: () => output,
    _THIS_: () => extra,
  };
  return Object.entries(natives);
}

/** What the start-up script can't call yet. */
export function outerNatives(data: PageData): Natives {
  const natives: Record<string, ScriptNative> = {
    logEvent: (args) => {
      const [targets, name, params] = args;
      if (args.length < 2) return false;
      const fields = fieldsOf(fromScript(params));
      return container.get(EventTracker).logEvent(scriptText(targets).split('|'), scriptText(name), fields);
    },
    apiCall: (args, interpreter) => callPlatform(args, interpreter, data.page.code),
    translate: ([key, params]) =>
      key === undefined ? '' : translateText(textTables(data), scriptText(key), params),
  };
  return Object.entries(natives);
}

export function textTables({ page, sharedTexts }: PageData): TextTables {
  return [page.translation, sharedTexts()];
}

function textKey(key: unknown): string {
  if (typeof key !== 'string') throw new TypeError('A key of the state is a text');
  return key;
}
