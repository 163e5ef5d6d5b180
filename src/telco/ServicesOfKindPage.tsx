import { BottomBar } from '../catalogue/menus/BottomBar';
import { ServiceCatalogue } from '../catalogue/ServiceCatalogue';
import { servicesOf } from '../catalogue/services/builtInServices';
import type { Service } from '../catalogue/services/Service';
import {
  creditServices,
  dataPassServices,
  homeInternetServices,
  telcoPurchaseServices,
  voicePassServices,
} from '../catalogue/services/serviceLists';
import { ServicesSection } from '../catalogue/tiles/ServicesSection';
import { container } from '../core/Container';
import { translate } from '../core/translations/translate';
import { BasicPage } from '../widgets/frames/BasicPage';
import { MenuButton } from '../widgets/frames/MenuButton';
import { PageHeader } from '../widgets/frames/PageHeader';

interface Kind {
  services: readonly Service[];
  /** Mini-services join the kind that they are meant for. */
  menu: string;
  hasBottomBar?: boolean;
}

/** What there is for lines, kind by kind. */
const KINDS = {
  BUY_CREDIT_BUNDLES: {
    menu: 'BUY_BUNDLES',
    services: [
      ...telcoPurchaseServices,
      ...servicesOf('TELCO.SERVICES.PASS.ROAMING_DATA', 'TELCO.SERVICES.PASS.ROAMING_VOICE'),
    ],
  },
  BUY_AND_SHARE_AIRTIME: {
    menu: 'BUY_AND_SHARE_AIRTIME',
    services: [...creditServices, ...servicesOf('TELCO.SERVICES.EMERGENCY_CREDIT_DATA')],
  },
  BUY_DATA_BUNDLES: {
    menu: 'BUY_DATA_BUNDLES',
    services: [
      ...servicesOf('TELCO.SERVICES.PASS.DATA', 'TELCO.SERVICES.PASS.INTERNATIONAL'),
      ...dataPassServices,
      ...servicesOf('TELCO.SERVICES.PASS.NETVO_PLUS'),
    ],
  },
  BUY_VOICE_BUNDLES: {
    menu: 'BUY_VOICE_BUNDLES',
    services: [...servicesOf('TELCO.SERVICES.PASS.MIX'), ...voicePassServices],
  },
  HOME_INTERNET: { menu: 'INTERNET_AT_HOME', services: homeInternetServices },
  LAND_LINE_AND_HOME_INTERNET: { menu: 'HOME_INTERNET', services: homeInternetServices, hasBottomBar: true },
} satisfies Record<string, Kind>;

export type ServiceGroup = keyof typeof KINDS;

export function ServicesOfKindPage({ kind }: { kind: ServiceGroup }) {
  const { services, menu, hasBottomBar }: Kind = KINDS[kind];
  return (
    <BasicPage
      header={
        <PageHeader title={translate(`SERVICES_NAME.${kind}`)} actions={hasBottomBar && <MenuButton />} />
      }
      bottomNavigation={hasBottomBar && <BottomBar />}
    >
      <ServicesSection
        services={container.get(ServiceCatalogue).filterServicesByClass(services)}
        menu={menu}
      />
    </BasicPage>
  );
}
