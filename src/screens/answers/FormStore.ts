import {
  defineNative,
  type Interpreter,
  runScriptSafelyAsync,
  type ScriptNative,
  unregisterNative,
} from '../../script';
import { followChanges } from '../scripts/followChanges';
import type { ScriptContext } from '../scripts/ScriptContext';
import type { ScriptForm } from '../scripts/ScriptForm';
import { isOfTap } from '../scripts/taps';
import type { FieldStore } from './FieldStore';
import { onceListsAreHere } from './onceListsAreHere';

/** The answers of one form of a screen, and what is wrong with them. */
export class FormStore implements ScriptForm {
  readonly fields = new Map<string, FieldStore>();
  /** The answers of fields that are no longer on the page: whoever goes back a step finds them again. */
  readonly left = new Map<string, unknown>();
  /** The lists that answers were chosen from, by the names of the fields. */
  readonly origins = new Map<string, readonly string[]>();
  onChange: string | undefined;
  /** What the form is drawn in. */
  element: HTMLElement | null = null;
  #awaited = 0;
  readonly #natives: ReadonlyMap<string, ScriptNative>;

  constructor(
    private readonly id: string,
    private readonly context: ScriptContext,
  ) {
    const stem = id.replace(/\s+/g, '');
    const data: ScriptNative = (_, interpreter) => this.read(interpreter);
    const isValid: ScriptNative = (_, interpreter) =>
      onceListsAreHere(interpreter, [...this.fields.values()], () => {
        this.#showFaults(interpreter);
        return this.#isValidFor(interpreter);
      });
    this.#natives = new Map<string, ScriptNative>([
      [`form_${stem}_data`, data],
      [`${stem}_data`, data],
      [`form_${stem}_is_valid`, isValid],
      [`${stem}_is_valid`, isValid],
    ]);
    context.data.forms.set(this.id, this);
    for (const [name, native] of this.#natives) defineNative(context.interpreter, name, native);
  }

  #isValidFor(reader: Interpreter): boolean {
    return this.#awaited === 0 && [...this.fields.values()].every((field) => field.isValidFor(reader));
  }

  /** For a part of the form that is still to come: it isn't valid until what this gives back is called. */
  awaitFields(): () => void {
    this.#awaited++;
    return () => {
      this.#awaited--;
    };
  }

  read(reader: Interpreter): unknown {
    return onceListsAreHere(reader, [...this.fields.values()], () => {
      this.#showFaults(reader);
      return new Map(Array.from(this.fields.values(), (field) => [field.name, field.dataFor(reader)]));
    });
  }

  /** Whoever has tapped something sees all that is wrong, and is led to the first such answer. */
  #showFaults(reader: Interpreter): void {
    if (isOfTap(reader)) this.leadTo([...this.fields.values()].filter((field) => field.showError()));
  }

  /** Leads the customer to the first of them. The focus stays where somebody types. */
  leadTo(wrong: readonly FieldStore[]): void {
    const controls = wrong.flatMap(({ control }) => control?.current ?? []);
    if (!this.#hasFocus) controls.sort(inPageOrder)[0]?.focus();
  }

  fieldChanged(): void {
    for (const field of this.fields.values()) field.updateError();
    if (this.onChange) void this.#runOnChange();
  }

  readonly #runOnChange = followChanges(() => runScriptSafelyAsync(this.onChange ?? null, this.context));

  reset(): void {
    const changed = [...this.fields.values()].filter((field) => field.reset());
    this.left.clear();
    if (changed.length && this.onChange) void this.#runOnChange();
  }

  /** The next step of a page may have taken over the form's name already. */
  dispose(): void {
    const { data, interpreter } = this.context;
    if (data.forms.get(this.id) === this) data.forms.delete(this.id);
    for (const [name, native] of this.#natives) forget(interpreter, name, native);
  }

  get #hasFocus(): boolean {
    const focused = document.activeElement;
    return Boolean(focused?.closest('[data-field]') && this.element?.contains(focused));
  }
}

function inPageOrder(one: Node, other: Node): number {
  return one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING ? -1 : 1;
}

function forget(interpreter: Interpreter, name: string, native: ScriptNative): void {
  if (interpreter.natives.get(name) === native) unregisterNative(interpreter, name);
}
