import { useComputed } from '@preact/signals';
import { isInSight } from '../../core/navigation/navigation';
import { useEntry } from './EntryContext';

/** Whether the customer sees the page or sheet in which a component is drawn: no page lies over it. */
export function useInSight(): boolean {
  const { handle } = useEntry();
  return useComputed(() => isInSight(handle)).value;
}
