import type { Guard, PageSpec } from './route';

export interface SubModuleEntry {
  path: string;
  module: AppModule;
  guards: readonly Guard[];
}

export interface PageEntry {
  path: string;
  page: PageSpec;
  guards: readonly Guard[];
}

export type RouteEntry = SubModuleEntry | PageEntry;

/** A branch of the route tree: its entries in the order in which they are tried. */
export class AppModule {
  constructor(readonly routes: Map<string, RouteEntry> = new Map()) {}
}

export function addSubModule(
  target: AppModule,
  module: AppModule,
  key: string,
  path: string,
  guards: readonly Guard[] = [],
): void {
  target.routes.set(key, { path, module, guards });
}

export function addPageRoute(
  target: AppModule,
  guards: readonly Guard[],
  key: string,
  page: PageSpec,
  path: string,
): void {
  target.routes.set(key, { path, page, guards });
}

/** Finds a module by its dotted key, such as "zmy.financial_services". */
export function findSubModule(module: AppModule, dottedKey: string): AppModule | undefined {
  let found: AppModule | undefined = module;
  for (const key of dottedKey.split('.')) {
    const entry: RouteEntry | undefined = found?.routes.get(key);
    found = entry && 'module' in entry ? entry.module : undefined;
  }
  return found;
}
