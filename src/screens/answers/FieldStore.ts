import { type Signal, signal } from '@preact/signals';
import { debugLog } from '../../core/debugLog';
import { afterFrame } from '../../platform/frames';
import { defineNative, type Interpreter, type ScriptNative } from '../../script';
import { isOfTap } from '../scripts/taps';
import type { FormStore } from './FormStore';
import { onceListsAreHere } from './onceListsAreHere';
import type { Validate } from './readValidator';

interface FieldSettings<Value> {
  name: string;
  /** What the field starts with. */
  value: Value;
  form: FormStore | undefined;
  /** Makes a value of the field from what a script gives. */
  read?: (given: unknown) => Value;
  /** What scripts are told outside a form, and by which they see that something has changed. */
  hold?: (value: Value) => unknown;
  /** After each change of that. */
  onChange: () => void;
}

/** The customer's answer in one field of a screen. */
export class FieldStore<Value = unknown> {
  readonly value: Signal<Value>;
  readonly error = signal<string | null>(null);
  /** The control on the screen, for fields that take the keyboard's focus. */
  control: { readonly current: HTMLElement | null } | undefined;
  validate: Validate = () => null;
  /** Nobody reads of a fault before they could have made it. */
  #mayComplain = false;
  #stopLeaving = () => {};
  /** Whether a tap may go on with the value. What is drawn shows it all the same. */
  counts = () => true;
  /** What the value means to scripts. */
  answerOf: (value: Value) => unknown = (value) => value;
  /** What the form sends of it. */
  send: (value: Value) => unknown = (value) => this.answerOf(value);
  /** As the form last heard of it: a field's control may write the value first. */
  #told: Value;
  #held: unknown;

  constructor(private readonly settings: FieldSettings<Value>) {
    const { form, name } = settings;
    const value = form?.left.has(name) ? (form.left.get(name) as Value) : settings.value;
    this.value = signal(value);
    this.#told = value;
    this.#held = value;
    form?.fields.set(name, this as unknown as FieldStore);
  }

  get name(): string {
    return this.settings.name;
  }

  answerFor(reader: Interpreter): unknown {
    return onceListsAreHere(reader, [this], () =>
      this.#isOpen(reader) ? null : this.answerOf(this.value.peek()),
    );
  }

  /** What scripts read. */
  dataFor(reader: Interpreter): unknown {
    if (this.#isOpen(reader)) return null;
    return this.settings.form ? this.send(this.value.peek()) : this.#held;
  }

  isValidFor(reader: Interpreter): boolean {
    return !this.#isOpen(reader) && this.validate(this.value.peek()) === null;
  }

  #isOpen(reader: Interpreter): boolean {
    return isOfTap(reader) && !this.counts();
  }

  /** The customer's change, or a script's, which counts as one. */
  change(given: unknown): void {
    const { read = (value: unknown) => value as Value, form } = this.settings;
    const value = read(given);
    if (Object.is(value, this.#told)) return;
    this.#mayComplain = true;
    this.#take(value);
    form?.fieldChanged();
  }

  /** The customer goes on to something else. What is said beneath the field mustn't move what they are just tapping. */
  leave(place: HTMLElement): void {
    this.#stopLeaving = afterFrame(() => {
      const isLeft = place.isConnected && !place.contains(document.activeElement);
      if (isLeft && this.settings.form) this.showError();
    });
  }

  showError(): boolean {
    this.#mayComplain = true;
    this.updateError();
    return this.error.value !== null;
  }

  /** Its rules may look at other answers, too. */
  updateError(): void {
    if (this.#mayComplain) this.error.value = this.validate(this.value.peek());
  }

  /** The page's scripts hear of it: they may have shown something for the answer that is gone. Tells whether one is. */
  reset(): boolean {
    const isNew = !Object.is(this.settings.value, this.#told);
    this.#stopLeaving();
    if (isNew) this.#take(this.settings.value);
    this.error.value = null;
    this.#mayComplain = false;
    return isNew;
  }

  /** Where two steps of a page have a field of the same name, the one that goes must not take the other's place away. */
  dispose(): void {
    const { form, name } = this.settings;
    form?.left.set(name, this.value.peek());
    if (form && form.fields.get(name) === (this as unknown)) form.fields.delete(name);
  }

  #take(value: Value): void {
    const { hold, onChange } = this.settings;
    this.#told = value;
    this.value.value = value;
    const held = hold ? hold(value) : value;
    const isNew = !Object.is(held, this.#held);
    this.#held = held;
    if (isNew) onChange();
  }

  /** The functions by which the page's scripts reach this field, such as `form_amount()`. */
  register(interpreter: Interpreter): void {
    const { form, name } = this.settings;
    // This one may have left the form, and another of its name taken its place.
    const current = () => (form ? form.fields.get(name) : (this as unknown as FieldStore));
    const soon = (run: () => unknown): null => {
      afterFrame(() => {
        try {
          run();
        } catch (error) {
          debugLog(`The field ${name} stays as it is`, error);
        }
      });
      return null;
    };
    const natives: Record<string, ScriptNative> = {
      form_: (_, interpreter) => {
        const field = current();
        return field && onceListsAreHere(interpreter, [field], () => field.dataFor(interpreter));
      },
      form_is_valid_: (_, interpreter) => {
        const field = current();
        if (!form || !field) return form ? null : true;
        return onceListsAreHere(interpreter, [field], () => {
          if (isOfTap(interpreter) && field.showError()) form.leadTo([field]);
          return field.isValidFor(interpreter);
        });
      },
      form_set_: ([value = null]) => soon(() => current()?.change(value)),
      ...(this.control && {
        form_focus_: () => soon(() => current()?.control?.current?.focus()),
        form_unfocus_: () => soon(() => current()?.control?.current?.blur()),
      }),
    };
    const stem = name.replace(/\s+/g, '');
    for (const [prefix, native] of Object.entries(natives)) defineNative(interpreter, prefix + stem, native);
  }
}
