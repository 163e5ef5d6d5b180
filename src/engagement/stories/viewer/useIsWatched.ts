import { useEffect, useState } from 'preact/hooks';
import { onForegroundChange } from '../../../platform/foreground';
import { useOnTop } from '../../../widgets/stack/useOnTop';

/** Whether nothing lies over the layer in which a component is drawn, and the customer looks at the app. */
export function useIsWatched(): boolean {
  const [isActive, setActive] = useState(true);
  useEffect(() => onForegroundChange(setActive), []);
  const isOnTop = useOnTop();
  return isOnTop && isActive;
}
