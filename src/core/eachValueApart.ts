import { computed, type ReadonlySignal } from '@preact/signals';

type Values = Readonly<Record<string, unknown>>;

/** A record whose readers are drawn again when the very values that they have read change, whatever else does. */
export function eachValueApart(record: ReadonlySignal<Values>): Values {
  const values = new Map<PropertyKey, ReadonlySignal<unknown>>();
  const read = (name: string) => {
    // Names come from outside, too: "constructor" is no value.
    const value =
      values.get(name) ??
      computed(() => (Object.hasOwn(record.value, name) ? record.value[name] : undefined));
    values.set(name, value);
    return value.value;
  };
  return new Proxy<Values>(
    {},
    {
      get: (_, name) => (typeof name === 'string' ? read(name) : undefined),
      has: (_, name) => Object.hasOwn(record.value, name),
      ownKeys: () => Reflect.ownKeys(record.value),
      getOwnPropertyDescriptor: (_, name) => Object.getOwnPropertyDescriptor(record.value, name),
    },
  );
}
