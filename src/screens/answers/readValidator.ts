import { translate } from '../../core/translations/translate';
import { fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { matchesPattern, runScriptSafely, scriptText } from '../../script';
import { tellAuthor } from '../authors/tellAuthor';
import { resolveValue } from '../scripts/resolveValue';
import type { ScriptContext } from '../scripts/ScriptContext';

/** What is wrong with a field's value, as a text for the customer; null when nothing is. */
export type Validate = (value: unknown) => string | null;

type Rule = (value: unknown, wanted: never, context: ScriptContext) => boolean;

interface RuleRow {
  holds: Rule;
  message: (wanted: unknown) => string;
}

const invalid = () => translate('FORM.INVALID');

/** A value passes "pattern" and the lengths while it is empty: only "required" asks for one. */
const RULES = new Map<string, RuleRow>([
  [
    'required',
    {
      holds: (value, isRequired: boolean) => !isRequired || !isEmpty(value),
      message: () => translate('FORM.REQUIRED'),
    },
  ],
  [
    'pattern',
    {
      holds: (value, pattern: string) =>
        isEmpty(value) || matchesPattern(String(stripSeparators(value)), pattern),
      message: invalid,
    },
  ],
  [
    'minLength',
    {
      holds: (value, shortest: number) => lengthOf(value) === 0 || lengthOf(value) >= shortest,
      message: (count) => translate('FORM.TOO_SHORT', { params: { count: String(count) } }),
    },
  ],
  [
    'maxLength',
    {
      holds: (value, longest: number) => lengthOf(value) <= longest,
      message: (count) => translate('FORM.TOO_LONG', { params: { count: String(count) } }),
    },
  ],
  [
    'expr',
    {
      holds: (value, script: string, context) =>
        isEmpty(value) || runScriptSafely(script, context, { _value: stripSeparators(value) }) === true,
      message: invalid,
    },
  ],
]);

/** A field's rules, in the order in which the screen names them. The first that doesn't hold is told. */
export function readValidator(rules: unknown, context: ScriptContext): Validate {
  const wanted = Object.entries(fieldsOf(rules)).flatMap(([name, rule]) => {
    const row = RULES.get(name);
    return row && isRecord(rule) && Object.hasOwn(rule, 'value') ? [{ ...row, rule }] : [];
  });
  return (value) => {
    const broken = wanted.find(
      ({ holds, rule }) => !safely(() => holds(value, rule.value as never, context), rule, context),
    );
    if (!broken) return null;
    const own = resolveValue(broken.rule.message, context) ?? null;
    return own === null ? broken.message(broken.rule.value) : scriptText(own);
  };
}

/** A rule that makes no sense must not keep a customer from going on. */
function safely(holds: () => boolean, rule: object, { data }: ScriptContext): boolean {
  try {
    return holds();
  } catch (error) {
    if (import.meta.env.DEV) tellAuthor(`${data.page.code} › validator`, error, JSON.stringify(rule));
    return true;
  }
}

/** What a text says without the signs that only group it. */
export function stripSeparators<Value>(value: Value): Value {
  return typeof value === 'string' ? (value.replace(/[/\\.\-\s'[\]_|]/g, '') as Value) : value;
}

function isEmpty(value: unknown): boolean {
  if (value === null || value === undefined) return true;
  if (value instanceof Map) return value.size === 0;
  return (typeof value === 'string' || Array.isArray(value)) && lengthOf(value) === 0;
}

function lengthOf(value: unknown): number {
  const plain = stripSeparators(value);
  return typeof plain === 'string' || Array.isArray(plain) ? plain.length : 0;
}
