import { debugLog } from './debugLog';

/** Runs a step that nothing else depends on. */
export async function attempt(step: () => unknown): Promise<void> {
  try {
    await step();
  } catch (error) {
    debugLog('A step failed; the rest goes on', error);
  }
}
