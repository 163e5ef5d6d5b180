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
  const { value, problem, isLoading, awaitsNetwork } = loaded;
  useNewerValue(loaded, onRetry);
  if (value !== undefined) return <>{children(value)}</>;
  if (problem === undefined || isLoading) return <>{skeleton}</>;
  return <ProblemNotice problem={drawProblem(problem)} onRetry={onRetry} onlyOnTap={!awaitsNetwork} />;
}

/**
 * What is here stays, but the customer has to know that nothing newer came. Out of sight that would be read as a word
 * about another page, such as a payment that has just gone. A later try, which nobody has made, goes without a word.
 */
function useNewerValue(loaded: Loaded<unknown>, tryAgain: () => unknown): void {
  const { value, problem, isLoading, awaitsNetwork } = loaded;
  const isInSight = useInSight();
  const wasLoading = useRef(false);
  const isLaterTry = useRef(false);
  const tryLater = () => {
    isLaterTry.current = true;
    return tryAgain();
  };
  // Without a value the notice in its place does it.
  useLaterTry(value !== undefined && problem !== undefined && !isLoading, tryLater, !awaitsNetwork);
  useEffect(() => {
    const hasEnded = wasLoading.current && !isLoading;
    wasLoading.current = isLoading;
    if (!hasEnded) return;
    if (problem && value && isInSight && !isLaterTry.current) showErrorToast(withoutMarkup(problem));
    isLaterTry.current = false;
  }, [isLoading]);
}
