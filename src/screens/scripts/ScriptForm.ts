import type { Interpreter } from '../../script';

/** What scripts can do with a form of their page. */
export interface ScriptForm {
  readonly fields: ReadonlyMap<string, ScriptField>;
  /** All answers by their names. Where a tap asks for them, the customer sees what is wrong. */
  read(reader: Interpreter): unknown;
  reset(): void;
}

interface ScriptField {
  answerFor(reader: Interpreter): unknown;
  change(given: unknown): void;
}
