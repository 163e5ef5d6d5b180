import { loadOnTap } from '../../backend/loadOnTap';
import type { ScriptNative } from '../../script';

type Family = Readonly<Record<string, ScriptNative>>;

type Load = () => Promise<Family>;
export type LateFamily = readonly [names: readonly string[], load: Load];

let families: readonly LateFamily[] = [];
/** What brings those that the open pages call, page by page. */
const called = new Set<readonly Load[]>();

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

/**
 * Brings those that a page calls, before it does: a form must not be lost to a network that has gone meanwhile. Returns
 * what to do once the page closes.
 */
export function prepareBuiltins(page: string): () => void {
  const ofPage = families.filter(([names]) => names.some((name) => page.includes(name)));
  const loads = ofPage.map(([, load]) => load);
  called.add(loads);
  // Whoever calls one that has not come asks again, and is told.
  for (const load of loads) load().catch(() => {});
  return () => void called.delete(loads);
}

/** For a step that nobody can take back: what an open page calls afterwards has to be here. */
export async function bringIfCalled(load: Load): Promise<void> {
  if ([...called].some((loads) => loads.includes(load))) await load();
}
