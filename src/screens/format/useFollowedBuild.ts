import { computed } from '@preact/signals';
import { useMemo } from 'preact/hooks';
import type { Place } from './Place';

/** For an element with a script that runs at each build: the last one that it is to follow. Its own echo soon ends. */
export function useFollowedBuild(place: Place): number {
  const followed = useMemo(() => {
    const follows = place.context.data.settling.makeGate();
    let last = place.builds.peek();
    return computed(() => {
      const build = place.builds.value;
      if (follows()) last = build;
      return last;
    });
  }, [place]);
  return followed.value;
}
