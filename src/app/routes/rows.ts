import {
  AppModule,
  type PageEntry,
  type RouteEntry,
  type SubModuleEntry,
} from '../../core/navigation/AppModule';
import type { Guard, PageSpec } from '../../core/navigation/route';

type Guards = readonly Guard[];

/** A module's table: each row under the key by which it is found from outside. */
export function moduleOf(rows: Readonly<Record<string, RouteEntry>>): AppModule {
  return new AppModule(new Map(Object.entries(rows)));
}

/** A row that opens a page, whose code comes with a dynamic `import()` at the first visit. */
export function page(path: string, show: PageSpec | PageSpec['load'], guards: Guards = []): PageEntry {
  return { path, page: typeof show === 'function' ? { load: show } : show, guards };
}

/** A row that leads into another module's table. */
export function mount(path: string, module: AppModule, guards: Guards = []): SubModuleEntry {
  return { path, module, guards };
}

/** A page that several rows share, each with settings of its own. */
export function withSettings(load: PageSpec['load'], settings: PageSpec['settings']): PageSpec {
  return { load, settings };
}
