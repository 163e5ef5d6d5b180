import { useComputed } from '@preact/signals';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { useEntry } from './EntryContext';

/** Whether the customer sees the page in which a component is drawn, whatever is laid over it. */
export function useInSight(): boolean {
  const { id } = useEntry();
  return useComputed(() => container.get(Navigator).currentPage?.id === id).value;
}
