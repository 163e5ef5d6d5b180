import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { readJson, type ScriptNative, textOf, writeJson } from '../../script';

const KEPT_AS = 'scriptValues';

type Values = Map<unknown, unknown>;

/** What scripts keep on the device for the customer. */
export const storeBuiltins: Readonly<Record<string, ScriptNative>> = {
  localStorageGet: (args) => args.length > 0 && readValues().get(textOf(args[0])),
  localStorageSet: (args) => {
    const [key, value] = args;
    return args.length > 1 && change((values) => values.set(textOf(key), value));
  },
  localStorageRemove: (args) => args.length > 0 && change((values) => values.delete(textOf(args[0]))),
  localStorageClear: () => change((values) => values.clear()),
};

async function change(edit: (values: Values) => unknown): Promise<boolean> {
  const values = readValues();
  edit(values);
  await container.get(StoreData).keepForCustomer({ [KEPT_AS]: writeJson(values) });
  return true;
}

/** As a text, since the device's own records would lose what scripts tell apart. */
function readValues(): Values {
  const kept = container.get(StoreData).data[KEPT_AS];
  const values = typeof kept === 'string' ? readJson(kept) : undefined;
  return values instanceof Map ? values : new Map();
}
