import { loadOnTap } from '../../backend/loadOnTap';
import { registerKinds } from './drawNode';
import type { ScreenKind } from './kind';

type Load = () => Promise<Readonly<Record<string, ScreenKind>>>;

/** What brings the code of some kinds, and their names. */
export type LateKinds = readonly (readonly [load: Load, ...names: string[]])[];

const missing = new Map<string, Load>();

export function registerLateKinds(rows: LateKinds): void {
  for (const [load, ...names] of rows) for (const name of names) missing.set(name, load);
}

export function hasKindsFor(page: string): boolean {
  return missingIn(page).length === 0;
}

/** Brings all that a page names, before it is drawn: a form must not be sent without some of its fields. */
export async function loadKindsFor(page: string): Promise<void> {
  await Promise.all(
    missingIn(page).map(async ([name, load]) => {
      const kinds = await loadOnTap(load);
      registerKinds({ [name]: kinds[name]! });
      missing.delete(name);
    }),
  );
}

/** Within a text of the page an element's quotation marks are escaped. */
function missingIn(page: string): [name: string, load: Load][] {
  return Array.from(missing).filter(([name]) => new RegExp(`"${name}\\\\*"`).test(page));
}
