import { useLayoutEffect } from 'preact/hooks';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { useEntry } from './EntryContext';

interface Steps {
  /** False on the first one. Whoever reads it while drawing is drawn again when it changes. */
  readonly hasStepBack: boolean;
  goBack: () => unknown;
}

/** On a page of several steps "back" leads through them first. */
export function useStepsBack(steps: Steps): void {
  const { id } = useEntry();
  const { hasStepBack } = steps;
  // With the step itself: the phone's gesture may come right after it, and would leave the page.
  useLayoutEffect(() => {
    if (!hasStepBack) return;
    return container.get(Navigator).guardPage(id, () => {
      if (!steps.hasStepBack) return true;
      steps.goBack();
      return false;
    });
  }, [id, steps, hasStepBack]);
}
