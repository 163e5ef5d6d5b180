import { computed } from '@preact/signals';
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

/** Of the network to the page in sight, or of the customer to the page or the app. */
function onReturn(entry: StackEntry | undefined, listener: () => unknown): () => void {
  const sight = computed(() => (!entry || isInSight(entry.handle)) && networkReturns.value);
  const tell = () => sight.peek() !== false && listener();
  let isFollowing = false;
  const stopFollowing = sight.subscribe(() => isFollowing && tell());
  isFollowing = true;
  const stopListening = onForegroundChange((isActive) => isActive && tell());
  return () => {
    stopFollowing();
    stopListening();
  };
}
