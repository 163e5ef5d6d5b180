import { readConfig } from '../backend/config/configKinds';
import { readConfigsFrom } from '../backend/configValue';

/** For tests: the operator's tunable values, as the back end writes them. Everything else has its default. */
export function setOperatorValues(values: Readonly<Record<string, string>>): void {
  readConfigsFrom({
    valueOf: (key, kind) => (values[key] === undefined ? undefined : readConfig[kind](values[key])),
  });
}
