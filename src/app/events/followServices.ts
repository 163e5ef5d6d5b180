import { computed, effect } from '@preact/signals';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import { attempt } from '../../core/attempt';
import type { Container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { Navigator } from '../../core/navigation/Navigator';
import { isRestingPlace } from '../../core/navigation/restingPlaces';
import { StoreData } from '../../core/StoreData';

/** A page closes with its service: when the operator's table says so, or on the way back to that page. */
export function followServices(container: Container): void {
  const navigator = container.get(Navigator);
  const states = container.get(ServiceStates);
  const storeData = container.get(StoreData);
  const openedAt = computed(() => navigator.currentPage?.openedAt);
  effect(() => {
    const { value: address } = openedAt;
    // Also when there is another one than before.
    void states.table;
    if (!address || isRestingPlace(address) || !isSignedIn.in(storeData)) return;
    void attempt(async () => (await import('../guards/ClosedServiceGuard')).lookAgain(address));
  });
}
