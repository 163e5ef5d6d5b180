import { useEffect, useRef, useState } from 'preact/hooks';
import { container } from '../../core/Container';
import type { DataMap } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { SectionTitle } from '../../widgets/sections/SectionTitle';
import { ServiceCatalogue } from '../ServiceCatalogue';
import type { Service } from '../services/Service';
import { ServiceStates } from '../states/ServiceStates';
import { useMiniServices } from '../useMiniServices';
import { ServiceGrid, ServiceGridPlaces } from './ServiceGrid';

interface ServicesSectionProps {
  /** Without one, nothing can be folded. */
  title?: string;
  services: readonly Service[];
  /** The menu whose mini-services stand among them. */
  menu: string;
}

const ONE_ROW = 4;

/** All services of one kind. The customer may fold them to the first row. */
export function ServicesSection({ title, services, menu }: ServicesSectionProps) {
  const section = useRef<HTMLElement>(null);
  const [isExpanded, setExpanded] = useState(true);
  const wasFolded = useRef(false);
  useEffect(() => {
    if (isExpanded && wasFolded.current)
      section.current?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
    wasFolded.current = !isExpanded;
  }, [isExpanded]);
  const states = container.get(ServiceStates);
  // Without a place that the operator has given them, they stand behind the app's own.
  const miniServices = useMiniServices(menu).map((service) => ({
    ...service,
    weight: service.weight + services.length,
  }));
  const all = [...services, ...miniServices];
  const table = useTable(states);
  const shown = states.inOrder(container.get(ServiceCatalogue).forCustomer(all), table);
  return (
    <section ref={section}>
      {title && (
        <SectionTitle
          title={title}
          actionLabel={shown.length > ONE_ROW ? translate(isExpanded ? 'SEE_LESS' : 'SEE_ALL') : undefined}
          icon={isExpanded ? 'chevron-up' : 'chevron-down'}
          onTap={() => setExpanded(!isExpanded)}
        />
      )}
      {table ? (
        <ServiceGrid services={isExpanded ? shown : shown.slice(0, ONE_ROW)} />
      ) : (
        <ServiceGridPlaces services={services} />
      )}
    </section>
  );
}

/**
 * The operator's order, as it is known when the services are shown: later on none moves away from under a finger.
 * Nothing while the very first one is on its way.
 */
function useTable(states: ServiceStates): DataMap | undefined {
  const [table, setTable] = useState(states.table);
  useEffect(() => {
    if (!table) void states.loadOnce().then(() => setTable(states.table ?? {}));
  }, []);
  return table;
}
