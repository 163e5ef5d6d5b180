import { onTestFinished } from 'vitest';

/** For one test, beside what the operator has set for others. */
export function setValues(values: unknown, own: Readonly<Record<string, unknown>> = {}): void {
  const table = values as Record<string, unknown>;
  const before = { ...table };
  Object.assign(table, own);
  onTestFinished(() => {
    for (const name of Object.keys(own)) delete table[name];
    Object.assign(table, before);
  });
}
