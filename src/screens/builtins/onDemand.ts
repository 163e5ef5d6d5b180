import { loadOnTap } from '../../backend/loadOnTap';
import type { ScriptNative } from '../../script';

type Family = Readonly<Record<string, ScriptNative>>;

export type LateFamily = readonly [names: readonly string[], load: () => Promise<Family>];

let families: readonly LateFamily[] = [];

/** Stand in for functions that come with their first call, at the latest. */
export function builtinsOnDemand(late: readonly LateFamily[]): Family {
  families = late;
  return Object.fromEntries(
    late.flatMap(([names, load]) =>
      names.map((name) => [
        name,
        async (...call: Parameters<ScriptNative>) => (await loadOnTap(load))[name]?.(...call),
      ]),
    ),
  );
}

/** Brings those that a page calls, before it does: a form must not be lost to a network that has gone meanwhile. */
export function prepareBuiltins(page: string): void {
  for (const [names, load] of families) {
    // Whoever calls one that has not come asks again, and is told.
    if (names.some((name) => page.includes(name))) load().catch(() => {});
  }
}
