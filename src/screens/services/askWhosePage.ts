import { MiniServices } from '../../catalogue/MiniServices';
import { withOwners } from '../../catalogue/services/withOwners';
import { closedService } from '../../catalogue/states/closedPage';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import { container } from '../../core/Container';
import { MiniServiceLibrary } from './MiniServiceLibrary';

/**
 * Has the platform tell which services have a page, as far as the operator's rules depend on it: those of which the
 * operator says anything, and all others only where the page would be closed without them.
 */
export async function askWhosePage(page: string): Promise<void> {
  const services = container.get(MiniServices);
  await services.load();
  const codes = services.list.peek().map(({ code }) => code);
  const { table = {} } = container.get(ServiceStates);
  const isRuled = (code: string) => withOwners(code).some((id) => table[id] !== undefined);
  const isClosed = async () => (await closedService(services.ownersOf(page))) !== undefined;
  const ask = (asked: readonly string[]) =>
    Promise.all(asked.map((code) => container.get(MiniServiceLibrary).loadPages(code)));

  if (codes.includes(page)) return;
  if (!services.ownersOf(page).length) await ask(codes.filter(isRuled));
  if (await isClosed()) await ask(codes);
}
