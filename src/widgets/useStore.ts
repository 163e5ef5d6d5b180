import { useEffect, useState } from 'preact/hooks';

/** A page's store: made when the page opens, told when it closes. */
export function useStore<T extends object>(make: () => T & { dispose?(): void }): T {
  const [store] = useState(make);
  useEffect(() => () => store.dispose?.(), [store]);
  return store;
}
