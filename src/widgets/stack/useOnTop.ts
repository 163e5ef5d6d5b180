import { useComputed } from '@preact/signals';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { useEntry } from './EntryContext';

/** Whether nothing at all lies over the page or sheet in which a component is drawn, not even another sheet. */
export function useOnTop(): boolean {
  const { id } = useEntry();
  return useComputed(() => container.get(Navigator).entries.value.at(-1)?.id === id).value;
}
