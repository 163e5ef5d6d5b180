import { createContext } from 'preact';
import { useContext, useEffect } from 'preact/hooks';
import type { StackEntry } from '../../core/navigation/Navigator';

export const EntryContext = createContext<StackEntry | undefined>(undefined);

/** The entry of the stack in which a component is drawn: a page closes itself with `useEntry().handle.close(value)`. */
export function useEntry(): StackEntry {
  const entry = useContext(EntryContext);
  if (!entry) throw new Error('Drawn outside the stack');
  return entry;
}

/** Lets a page answer the phone's back gesture itself: false keeps it open. */
export function useBackGuard(isAllowed: () => boolean): void {
  const { back } = useEntry();
  useEffect(() => {
    const before = back.isAllowed;
    back.isAllowed = isAllowed;
    return () => {
      back.isAllowed = before;
    };
  }, [back, isAllowed]);
}
