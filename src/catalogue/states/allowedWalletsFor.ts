import { container } from '../../core/Container';
import { withSharers } from '../services/hubs';
import { withOwners } from '../services/withOwners';
import { readServiceState } from './ServiceState';
import { ServiceStates } from './ServiceStates';

/**
 * Which accounts may pay for a service, or on a published page, by its id. Many belong to another one, such as all bills,
 * or all bundles: the nearest that the operator has opened says it. Where several have one page, the strictest rule holds.
 * `untilKnown` holds as long as no table has ever come.
 */
export function allowedWalletsFor(id: string, untilKnown?: string): string | undefined {
  const { table } = container.get(ServiceStates);
  if (!table) return untilKnown;
  const ruleOf = (service: string) =>
    withOwners(service)
      .map((each) => readServiceState(table[each]))
      .find(({ state }) => state === 'open')?.allowedWallets;
  const rules = withSharers(id).map(ruleOf);
  return (
    rules.find((rule) => rule && rule.toUpperCase() !== 'ALL') ?? rules.find((rule) => rule !== undefined)
  );
}
