import { effect, untracked } from '@preact/signals';
import { useContext, useEffect, useRef } from 'preact/hooks';
import { networkReturns } from '../../backend/networkReturns';
import { isInSight } from '../../core/navigation/navigation';
import type { StackEntry } from '../../core/navigation/PageStack';
import { onForegroundChange } from '../../platform/foreground';
import { EntryContext } from './EntryContext';

interface Failure {
  /** Where it stands; nothing outside the stack. */
  entry: StackEntry | undefined;
  tryAgain: () => unknown;
}

const failures = new Set<Failure>();

/** One tap tries all that has failed on a page, or on a sheet. */
export async function tryAllAgain(entry: StackEntry | undefined): Promise<void> {
  const same = [...failures].filter((failure) => failure.entry?.id === entry?.id);
  await Promise.all(same.map(({ tryAgain }) => tryAgain()));
}

/**
 * What could not be loaded is tried again as soon as there is a network, and when the customer comes back to the app or
 * to its page: nothing out of sight takes the network from what they wait for. With `onlyOnTap` it waits for a tap.
 */
export function useLaterTry(hasFailed: boolean, tryAgain: () => unknown, onlyOnTap = false): void {
  const entry = useContext(EntryContext);
  const newest = useRef(tryAgain);
  newest.current = tryAgain;
  useEffect(() => {
    if (!hasFailed) return;
    const failure = { entry, tryAgain: () => newest.current() };
    failures.add(failure);
    const stop = onlyOnTap ? undefined : onReturn(entry, failure.tryAgain);
    return () => {
      failures.delete(failure);
      stop?.();
    };
  }, [hasFailed, onlyOnTap, entry]);
}

/** Of the network to the page, or of the customer. */
function onReturn(entry: StackEntry | undefined, listener: () => unknown): () => void {
  const isSeen = () => !entry || isInSight(entry.handle);
  let wasSeen = true;
  let known = networkReturns.peek();
  const stops = [
    onForegroundChange((isActive) => isActive && isSeen() && listener()),
    effect(() => {
      const returns = networkReturns.value;
      const isDue = isSeen() && (!wasSeen || returns > known);
      wasSeen = isSeen();
      if (!isDue) return;
      known = returns;
      untracked(listener);
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
