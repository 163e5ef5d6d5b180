import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { useMemo } from 'preact/hooks';
import type { Interpreter } from '../../script';
import { useLaterTry } from '../../widgets/stack/useLaterTry';
import { hasMissedAnswer, noteReader } from '../scripts/taps';
import type { Place } from './Place';
import { useFollower } from './useFollower';

export interface Reader {
  /** The last build that its script is to follow. */
  readonly build: ReadonlySignal<number>;
  /** Whether the network has kept something from it the last time. */
  readonly isCutOff: ReadonlySignal<boolean>;
  /** Runs that script, in this interpreter. */
  run<T>(interpreter: Interpreter, script: () => Promise<T>): Promise<T>;
}

/**
 * For an element with a script that loads something at each build. What a lost network has kept from it is loaded once
 * there is one.
 */
export function useReader(place: Place): Reader {
  const follower = useFollower(place);
  const reader = useMemo(() => {
    const isCutOff = signal(false);
    const tries = signal(0);
    const run: Reader['run'] = async (interpreter, script) => {
      isCutOff.value = false;
      noteReader(interpreter);
      try {
        return await follower.run(script);
      } finally {
        isCutOff.value = hasMissedAnswer(interpreter);
      }
    };
    const build = computed(() => follower.build.value + tries.value);
    return { isCutOff, tryAgain: () => tries.value++, build, run };
  }, [follower]);
  useLaterTry(reader.isCutOff.value, reader.tryAgain);
  return reader;
}
