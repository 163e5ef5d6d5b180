import { useMemo } from 'preact/hooks';
import type { Follower } from '../scripts/Settling';
import type { Place } from './Place';

/** For an element with a script that runs at each build. Its own echo soon ends. */
export function useFollower({ context, builds }: Place): Follower {
  return useMemo(() => context.data.settling.follow(builds), [context, builds]);
}
