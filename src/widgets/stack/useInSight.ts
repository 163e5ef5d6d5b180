import { useComputed } from '@preact/signals';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { useEntry } from './EntryContext';

/** Whether the customer sees the page or sheet in which a component is drawn: no page lies over it. */
export function useInSight(): boolean {
  const { id } = useEntry();
  return useComputed(() => {
    const entries = container.get(Navigator).entries.value;
    const topPage = entries.findLastIndex(({ kind }) => kind === 'page');
    return entries.findIndex((entry) => entry.id === id) >= Math.max(topPage, 0);
  }).value;
}
