import { splitAddress } from '../../core/navigation/address';
import { matchPath } from '../../core/navigation/findRoute';
import { builtInServices } from './builtInServices';
import { ENTRANCES, FURTHER_PAGES } from './furtherPages';
import type { Service } from './Service';

/** The services of the app's own whose page lies at a path, or a step of it: some share one. */
export function servicesAt(path: string): readonly Service[] {
  return [...builtInServices.values()].filter(({ id, url }) => {
    const pages = [splitAddress(url).path, ...(FURTHER_PAGES[id] ?? [])];
    return !ENTRANCES.includes(id) && pages.some((pattern) => matchPath(pattern, path));
  });
}
