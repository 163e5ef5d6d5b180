import type { ReadonlySignal } from '@preact/signals';
import { useMemo } from 'preact/hooks';
import type { Place } from './Place';

/** For an element with a script that runs at each build: those that it is to follow. Its own echo soon ends. */
export function useFollowedBuilds({ context, builds }: Place): ReadonlySignal<number> {
  return useMemo(() => context.data.settling.follow(builds), [context, builds]);
}
