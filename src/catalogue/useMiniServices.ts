import { useEffect, useState } from 'preact/hooks';
import { container } from '../core/Container';
import type { UiItem } from './items/UiItem';
import { MiniServices } from './MiniServices';

/** Those of one menu. One that is open doesn't change under the customer's finger, unless it opened without any. */
export function useMiniServices(menu: string): readonly UiItem[] {
  const services = container.get(MiniServices);
  const [atOpening] = useState(() => services.list.peek());
  useEffect(() => void services.load(), [services]);
  return services.itemsOf(menu, atOpening.length ? atOpening : services.list.value);
}
