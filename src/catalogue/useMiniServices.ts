import { useEffect, useState } from 'preact/hooks';
import { container } from '../core/Container';
import { MiniServices } from './MiniServices';
import type { Service } from './services/Service';

/** Those of one menu. One that is open doesn't change under the customer's finger, unless it opened without any. */
export function useMiniServices(menu: string): readonly Service[] {
  const services = container.get(MiniServices);
  const [atOpening] = useState(() => services.list.peek());
  useEffect(() => void services.load(), [services]);
  return services.ofMenu(menu, atOpening.length ? atOpening : services.list.value);
}
