/** What scripts can do with a form of their page. */
export interface ScriptForm {
  readonly fields: ReadonlyMap<string, ScriptField>;
  /** As it was last saved. */
  readonly data: Map<string, unknown>;
  /** Saves it, and shows the customer what is wrong. */
  check(): void;
  reset(): void;
}

interface ScriptField {
  readonly answer: unknown;
  change(given: unknown): void;
}
