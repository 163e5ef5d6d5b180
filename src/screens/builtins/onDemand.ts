import { loadOnTap } from '../../backend/loadOnTap';
import type { ScriptNative } from '../../script';

type Family = Readonly<Record<string, ScriptNative>>;

/** Functions that need more of the app than most pages do, with what brings them. */
const FAMILIES: readonly (readonly [names: readonly string[], load: () => Promise<Family>])[] = [
  [
    ['getPin', 'getPinWithEm', 'getClientInfos', 'getFees'],
    async () => (await import('./pinBuiltins')).pinBuiltins,
  ],
  [
    ['scanQr', 'showWuruError', 'showWuruResume', 'viewFile', 'videoPlayer'],
    async () => (await import('./resultBuiltins')).resultBuiltins,
  ],
];

export const builtinsOnDemand: Family = Object.fromEntries(
  FAMILIES.flatMap(([names, load]) =>
    names.map((name) => [
      name,
      async (...call: Parameters<ScriptNative>) => (await loadOnTap(load))[name]?.(...call),
    ]),
  ),
);

/** Brings those that a page calls, before it does: a form must not be lost to a network that has gone meanwhile. */
export function prepareBuiltins(page: string): void {
  for (const [names, load] of FAMILIES) {
    // Whoever calls one that has not come asks again, and is told.
    if (names.some((name) => page.includes(name))) load().catch(() => {});
  }
}
