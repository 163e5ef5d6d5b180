import type { Loaded } from '../../backend/Loaded';
import { useLaterTry } from './useLaterTry';

/** For what shows something loaded in a way of its own; `LoadedContent` does this itself. */
export function useLoadedAgain(loaded: Loaded<unknown>, load: () => unknown = () => loaded.tryAgain()): void {
  const hasFailed = loaded.problem !== undefined && !loaded.isLoading;
  // Several places may show it.
  const tryAgain = () => loaded.isLoading || load();
  useLaterTry(hasFailed, tryAgain, !loaded.awaitsNetwork);
}
