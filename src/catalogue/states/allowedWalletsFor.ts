import { container } from '../../core/Container';
import { splitAddress } from '../../core/navigation/address';
import { Navigator } from '../../core/navigation/Navigator';
import { serviceAt } from '../services/builtInServices';
import { readServiceState } from './ServiceState';
import { ServiceStates } from './ServiceStates';

/**
 * Which accounts may pay for a service, or on a published page, by its id. Many belong to another one that has led there,
 * such as all bills, or all bundles: the nearest that the operator has opened says it. `untilKnown` holds as long as no
 * table has ever come.
 */
export function allowedWalletsFor(service: string, untilKnown?: string): string | undefined {
  const { table } = container.get(ServiceStates);
  if (!table) return untilKnown;
  const wayHere = container
    .get(Navigator)
    .entries.peek()
    .flatMap((entry) =>
      entry.kind === 'page' ? [entry.props.params.page ?? serviceIdAt(entry.address)] : [],
    );
  return [...wayHere, service]
    .map((id) => readServiceState(id && table[id]))
    .findLast(({ state }) => state === 'open')?.allowedWallets;
}

/** Nothing for a tab: there all kinds of services begin. */
function serviceIdAt(address: string): string | undefined {
  const service = serviceAt(splitAddress(address).path);
  return service?.root ? undefined : service?.id;
}
