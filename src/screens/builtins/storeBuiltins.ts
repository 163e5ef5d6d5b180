import { container } from '../../core/Container';
import { Kept } from '../../core/Kept';
import { StoreData } from '../../core/StoreData';
import { readJson, type ScriptNative, scriptText, writeJson } from '../../script';

type Values = Map<unknown, unknown>;

/** As a text, since the device's own records would lose what scripts tell apart. */
const scriptValues = new Kept('scriptValues', (stored) => (typeof stored === 'string' ? stored : undefined));

/** What scripts keep on the device for the customer. */
export const storeBuiltins: Readonly<Record<string, ScriptNative>> = {
  localStorageGet: (args) => args.length > 0 && readValues().get(scriptText(args[0])),
  localStorageSet: (args) => {
    const [key, value] = args;
    return args.length > 1 && change((values) => values.set(scriptText(key), value));
  },
  localStorageRemove: (args) => args.length > 0 && change((values) => values.delete(scriptText(args[0]))),
  localStorageClear: () => change((values) => values.clear()),
};

async function change(edit: (values: Values) => unknown): Promise<boolean> {
  const values = readValues();
  edit(values);
  await container.get(StoreData).keepForCustomer(scriptValues.as(writeJson(values)));
  return true;
}

function readValues(): Values {
  const kept = scriptValues.in(container.get(StoreData));
  const values = kept === undefined ? undefined : readJson(kept);
  return values instanceof Map ? values : new Map();
}
