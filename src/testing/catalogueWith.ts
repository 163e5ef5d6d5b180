import { MiniServices } from '../catalogue/MiniServices';
import { ServiceCatalogue } from '../catalogue/ServiceCatalogue';
import { ServiceStates } from '../catalogue/states/ServiceStates';
import { container } from '../core/Container';
import type { AppInfoService } from '../platform/AppInfoService';
import { signedInStore } from './signedInStore';
import { TEST_PHONE } from './testPhone';

/** For tests: a signed-in customer, and what the operator has set for each service. Nothing has come while there is none. */
export async function catalogueWith(states?: object, customer: Record<string, unknown> = {}) {
  const storeData = await signedInStore(customer);
  if (states) storeData.liveState.setLiveValue('servicesState', states);
  const appInfo = { loadAppInfo: async () => TEST_PHONE } as AppInfoService;
  container
    .bind(ServiceStates, () => new ServiceStates(storeData))
    .bind(ServiceCatalogue, (it) => new ServiceCatalogue(storeData, it.get(ServiceStates), appInfo))
    .bind(MiniServices, () => new MiniServices({ text: () => 'app' } as never));
  return {
    storeData,
    catalogue: container.get(ServiceCatalogue),
    states: container.get(ServiceStates),
    published: container.get(MiniServices),
  };
}
