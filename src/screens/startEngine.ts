import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { StoreData } from '../core/StoreData';
import { connectScriptHost, endService, registerBuiltin } from '../script';
import { currentLocaleTag } from '../widgets/format/currentLocaleTag';
import { criticizeScripts } from './authors/criticizeScripts';
import { clearUp } from './builtins/clearUp';
import { customerBuiltins, toCurrency } from './builtins/customerBuiltins';
import { deviceBuiltins } from './builtins/deviceBuiltins';
import { lateBuiltins } from './builtins/lateBuiltins';
import { navigationBuiltins } from './builtins/navigationBuiltins';
import { builtinsOnDemand } from './builtins/onDemand';
import { storeBuiltins } from './builtins/storeBuiltins';
import { valueBuiltins } from './builtins/valueBuiltins';
import { registerKinds } from './format/drawNode';
import { registerLateKinds } from './format/lateKinds';
import { kinds, lateKinds } from './kinds/table';
import { forgetGlobalValues } from './scripts/globalValues';
import { endPayment } from './scripts/taps';
import { bindPlatform } from './services/openLibrary';

let isStarted = false;

/** What pages of the operator are made of, and what their scripts can do. Needed before the first of them opens. */
export function startEngine(): void {
  if (isStarted) return;
  isStarted = true;
  connectScriptHost({ log: debugLog, locale: currentLocaleTag, runFailed: clearUp, runEnded: endPayment });
  if (import.meta.env.DEV) criticizeScripts();
  bindPlatform();
  container.get(StoreData).onLineEnd(forgetGlobalValues);
  container.get(StoreData).onLineEnd(endService);
  registerKinds(kinds);
  registerLateKinds(lateKinds);
  const families = [
    valueBuiltins,
    storeBuiltins,
    deviceBuiltins,
    navigationBuiltins,
    customerBuiltins,
    builtinsOnDemand(lateBuiltins),
  ];
  for (const [name, native] of families.flatMap(Object.entries)) registerBuiltin(name, native);
  registerBuiltin('toCurrency', toCurrency, { pure: true });
}
