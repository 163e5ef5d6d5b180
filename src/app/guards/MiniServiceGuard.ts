import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';

/** Keeps closed mini-services closed, whatever way leads to them: the customer is told so and stays. */
export class MiniServiceGuard implements Guard {
  async check({ params, refused }: Visit): Promise<'allowed' | Refusal> {
    const catalogue = container.get(ServiceCatalogue);
    const service = { id: params.page ?? '', opensOutdated: true };
    if (refused || (await catalogue.checkServiceState(service, { showDialogs: false }))) return 'allowed';
    return {
      redirect: container.get(Navigator).currentPage?.address ?? '/home',
      afterwards: () => void catalogue.checkServiceState(service),
    };
  }
}
