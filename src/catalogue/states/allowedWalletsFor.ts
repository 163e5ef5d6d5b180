import { container } from '../../core/Container';
import { withOwners } from '../services/withOwners';
import { readServiceState } from './ServiceState';
import { ServiceStates } from './ServiceStates';

/**
 * Which accounts may pay for a service, or on a published page, by its id. Many belong to another one, such as all bills,
 * or all bundles: the nearest that the operator has opened says it. `untilKnown` holds as long as no table has ever come.
 */
export function allowedWalletsFor(id: string, untilKnown?: string): string | undefined {
  const { table } = container.get(ServiceStates);
  if (!table) return untilKnown;
  return withOwners(id)
    .map((each) => readServiceState(table[each]))
    .find(({ state }) => state === 'open')?.allowedWallets;
}
