import { splitAddress } from '../../core/navigation/address';
import { matchPath } from '../../core/navigation/findRoute';
import { builtInServices } from './builtInServices';
import type { Service } from './Service';

/** The services of the app's own whose page lies at a path: some share one. */
export function servicesAt(path: string): readonly Service[] {
  return [...builtInServices.values()].filter(({ url, alsoAt = [] }) =>
    [splitAddress(url).path, ...alsoAt].some((pattern) => matchPath(pattern, path)),
  );
}
