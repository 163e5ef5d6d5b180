import { codecBuiltins } from './codecBuiltins';
import { dateBuiltins } from './dateBuiltins';
import { listBuiltins } from './listBuiltins';
import { numberBuiltins } from './numberBuiltins';
import { registerBuiltin } from './sharedBuiltins';
import { stringBuiltins } from './stringBuiltins';
import { timeBuiltins } from './timeBuiltins';
import { valueBuiltins } from './valueBuiltins';

const FAMILIES = [
  codecBuiltins,
  dateBuiltins,
  stringBuiltins,
  valueBuiltins,
  listBuiltins,
  timeBuiltins,
  numberBuiltins,
];

/** Registers the built-ins that need no device, network or screen. */
export function registerPureBuiltins(): void {
  for (const family of FAMILIES) {
    for (const [name, native] of Object.entries(family)) registerBuiltin(name, native, { pure: true });
  }
}
