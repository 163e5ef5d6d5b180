import { useComputed } from '@preact/signals';
import { useEffect, useState } from 'preact/hooks';
import { container } from '../../../core/Container';
import { Navigator } from '../../../core/navigation/Navigator';
import { onForegroundChange } from '../../../platform/foreground';
import { useEntry } from '../../../widgets/stack/EntryContext';

/** Whether nothing lies over the layer in which a component is drawn, and the customer looks at the app. */
export function useIsWatched(): boolean {
  const { id } = useEntry();
  const [isActive, setActive] = useState(true);
  useEffect(() => onForegroundChange(setActive), []);
  const isOnTop = useComputed(() => container.get(Navigator).entries.value.at(-1)?.id === id).value;
  return isOnTop && isActive;
}
