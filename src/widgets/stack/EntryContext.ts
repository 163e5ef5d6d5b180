import { createContext } from 'preact';
import { useContext } from 'preact/hooks';
import type { StackEntry } from '../../core/navigation/PageStack';

export const EntryContext = createContext<StackEntry | undefined>(undefined);

/** The entry of the stack in which a component is drawn: a page closes itself with `useEntry().handle.close(value)`. */
export function useEntry(): StackEntry {
  const entry = useContext(EntryContext);
  if (!entry) throw new Error('Drawn outside the stack');
  return entry;
}
