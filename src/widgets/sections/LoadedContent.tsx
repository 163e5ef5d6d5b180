import type { ComponentChildren } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import type { Loaded } from '../../backend/Loaded';
import { withoutMarkup } from '../../core/values/withoutMarkup';
import { useInSight } from '../stack/useInSight';
import { useLaterTry } from '../stack/useLaterTry';
import { showErrorToast } from '../toasts/showErrorToast';
import { ProblemNotice } from './ProblemNotice';

export interface LoadedLook {
  /** Keeps its place while it loads. */
  skeleton?: ComponentChildren;
  /** Tries again; asks the same once more, when absent. */
  onRetry?: () => unknown;
  /** For reasons that hold more than words. */
  drawProblem?: (problem: string) => ComponentChildren;
}

interface LoadedContentProps<T> extends LoadedLook {
  loaded: Loaded<T>;
  children: (value: T) => ComponentChildren;
}

/** Something that a page loads, or what stands in its place: while it is on its way, and when it could not be had. */
export function LoadedContent<T>({
  loaded,
  skeleton,
  onRetry = () => loaded.tryAgain(),
  drawProblem = (problem) => problem,
  children,
}: LoadedContentProps<T>) {
  const { value, problem, isLoading } = loaded;
  useWordOnFailure(loaded);
  const hasFailed = problem !== undefined && !isLoading;
  const onlyOnTap = !loaded.awaitsNetwork;
  // Without a value the notice does it.
  useLaterTry(hasFailed && value !== undefined, onRetry, onlyOnTap);
  if (value !== undefined) return <>{children(value)}</>;
  if (!hasFailed) return <>{skeleton}</>;
  return <ProblemNotice problem={drawProblem(problem)} onRetry={onRetry} onlyOnTap={onlyOnTap} />;
}

/**
 * What is here stays, but the customer has to know that nothing newer came. Out of sight that would be read as a word
 * about another page, such as a payment that has just gone.
 */
function useWordOnFailure({ value, problem, isLoading }: Loaded<unknown>): void {
  const isInSight = useInSight();
  const wasLoading = useRef(false);
  useEffect(() => {
    if (wasLoading.current && !isLoading && problem && value && isInSight)
      showErrorToast(withoutMarkup(problem));
    wasLoading.current = isLoading;
  }, [isLoading]);
}
