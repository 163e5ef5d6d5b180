import { useEffect } from 'preact/hooks';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { useEntry } from './EntryContext';

/** On a page of several steps "back" leads through them first. `goBack` answers false on the first one. */
export function useStepsBack(steps: { goBack: () => boolean }): void {
  const { id } = useEntry();
  useEffect(() => container.get(Navigator).guardPage(id, () => !steps.goBack()), [id, steps]);
}
