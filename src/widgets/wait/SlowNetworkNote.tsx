import { useEffect, useState } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { useOnTop } from '../stack/useOnTop';

const STARTS_TO_WONDER_MS = 8000;

/** Speaks up beside what still loads, once people begin to wonder whether anything happens. */
export function SlowNetworkNote() {
  const isOnTop = useOnTop();
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    // While a PIN is typed, it is the app that waits.
    if (!isOnTop) return;
    const timer = setTimeout(() => setLate(true), STARTS_TO_WONDER_MS);
    return () => clearTimeout(timer);
  }, [isOnTop]);
  return isLate && <p>{translate('SLOW_NETWORK')}</p>;
}
