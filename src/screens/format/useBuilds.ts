import { computed, signal } from '@preact/signals';
import { useEffect, useMemo } from 'preact/hooks';
import { beforeFrame } from '../../platform/frames';
import type { Place } from './Place';

interface Builds {
  /** Where the elements stand that are built anew. */
  readonly within: Place;
  /** Builds them before the next frame, once however often it is called. */
  rebuild(): void;
}

/** For an element that builds what it holds again and again. */
export function useBuilds(place: Place): Builds {
  const { builds, dispose } = useMemo(() => {
    const own = signal(0);
    let cancel = () => {};
    const rebuild = () => {
      cancel();
      cancel = beforeFrame(() => own.value++);
    };
    const within = { ...place, builds: computed(() => place.builds.value + own.value) };
    return { builds: { within, rebuild }, dispose: () => cancel() };
  }, [place]);
  useEffect(() => dispose, [dispose]);
  return builds;
}
