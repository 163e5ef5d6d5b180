import { effect } from '@preact/signals';
import { useContext, useEffect } from 'preact/hooks';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { onForegroundChange } from '../../platform/foreground';
import { EntryContext } from '../stack/EntryContext';

/** A picture that has failed is tried again when the phone is online again, or its page comes back into sight. */
export function useLaterTry(hasFailed: boolean, tryAgain: () => void): void {
  const entry = useContext(EntryContext);
  useEffect(() => {
    if (!hasFailed) return;
    window.addEventListener('online', tryAgain);
    const stops = [
      () => window.removeEventListener('online', tryAgain),
      onForegroundChange((isActive) => isActive && tryAgain()),
      entry ? onReturn(entry.id, tryAgain) : () => {},
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [hasFailed, entry]);
}

function onReturn(pageId: number, listener: () => void): () => void {
  const navigator = container.get(Navigator);
  let wasInSight = true;
  return effect(() => {
    const isInSight = navigator.currentPage?.id === pageId;
    if (isInSight && !wasInSight) listener();
    wasInSight = isInSight;
  });
}
