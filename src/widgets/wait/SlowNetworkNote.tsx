import { useEffect, useState } from 'preact/hooks';
import { translate } from '../../core/translations/translate';

const STARTS_TO_WONDER_MS = 8000;

/** Speaks up beside what still loads, once people begin to wonder whether anything happens. */
export function SlowNetworkNote() {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), STARTS_TO_WONDER_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLate && <p>{translate('SLOW_NETWORK')}</p>;
}
