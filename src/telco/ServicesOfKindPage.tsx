import { servicesOf } from '../catalogue/items/builtInServices';
import {
  creditItems,
  dataPassItems,
  homeInternetItems,
  telcoPurchaseItems,
  voicePassItems,
} from '../catalogue/items/serviceLists';
import type { UiItem } from '../catalogue/items/UiItem';
import { BottomBar } from '../catalogue/menus/BottomBar';
import { ServiceCatalogue } from '../catalogue/ServiceCatalogue';
import { ServicesPage } from '../catalogue/tiles/ServicesPage';
import { container } from '../core/Container';
import { translate } from '../core/translations/translate';
import { BasicPage } from '../widgets/frames/BasicPage';
import { MenuButton } from '../widgets/frames/MenuButton';
import { PageHeader } from '../widgets/frames/PageHeader';

interface Kind {
  items: readonly UiItem[];
  /** Mini-services join the kind that they are meant for. */
  menu: string;
  hasBottomBar?: boolean;
}

/** What there is for lines, kind by kind. */
const KINDS = {
  BUY_CREDIT_BUNDLES: {
    menu: 'BUY_BUNDLES',
    items: [
      ...telcoPurchaseItems,
      ...servicesOf('TELCO.SERVICES.PASS.ROAMING_DATA', 'TELCO.SERVICES.PASS.ROAMING_VOICE'),
    ],
  },
  BUY_AND_SHARE_AIRTIME: {
    menu: 'BUY_AND_SHARE_AIRTIME',
    items: [...creditItems, ...servicesOf('TELCO.SERVICES.EMERGENCY_CREDIT_DATA')],
  },
  BUY_DATA_BUNDLES: {
    menu: 'BUY_DATA_BUNDLES',
    items: [
      ...servicesOf('TELCO.SERVICES.PASS.DATA', 'TELCO.SERVICES.PASS.INTERNATIONAL'),
      ...dataPassItems,
      ...servicesOf('TELCO.SERVICES.PASS.NETVO_PLUS'),
    ],
  },
  BUY_VOICE_BUNDLES: {
    menu: 'BUY_VOICE_BUNDLES',
    items: [...servicesOf('TELCO.SERVICES.PASS.MIX'), ...voicePassItems],
  },
  HOME_INTERNET: { menu: 'INTERNET_AT_HOME', items: homeInternetItems },
  LAND_LINE_AND_HOME_INTERNET: { menu: 'HOME_INTERNET', items: homeInternetItems, hasBottomBar: true },
} satisfies Record<string, Kind>;

export type ServiceGroup = keyof typeof KINDS;

export function ServicesOfKindPage({ kind }: { kind: ServiceGroup }) {
  const { items, menu, hasBottomBar }: Kind = KINDS[kind];
  return (
    <BasicPage
      header={
        <PageHeader title={translate(`SERVICES_NAME.${kind}`)} actions={hasBottomBar && <MenuButton />} />
      }
      bottomNavigation={hasBottomBar && <BottomBar />}
    >
      <ServicesPage items={container.get(ServiceCatalogue).filterServicesByClass(items)} menu={menu} />
    </BasicPage>
  );
}
