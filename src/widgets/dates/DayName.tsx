import { useEffect, useState } from 'preact/hooks';
import { onForegroundChange } from '../../platform/foreground';
import { dayLabel } from './dayLabel';

/** "Today", say: until the customer comes back on another day. */
export function DayName({ date }: { date: Date }) {
  const [, drawAnew] = useState(0);
  useEffect(() => onForegroundChange(() => drawAnew((times) => times + 1)), []);
  return <>{dayLabel(date)}</>;
}
