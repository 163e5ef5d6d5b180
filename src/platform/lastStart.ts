const PAUSE_MS = 10 * 60_000;

/** How this run of the app has begun: by which address, and whether anew. */
export function lastStart(): PerformanceNavigationTiming | undefined {
  return (performance.getEntriesByType('navigation') as PerformanceNavigationTiming[])[0];
}

/** By itself the app doesn't start anew then: whatever its host answers, there is no end to it otherwise. */
export function hasJustRestarted(): boolean {
  return lastStart()?.type === 'reload' && performance.now() < PAUSE_MS;
}
