import { BottomBar } from '../catalogue/menus/BottomBar';
import { servicesOf } from '../catalogue/services/builtInServices';
import { HUBS } from '../catalogue/services/hubs';
import { ServicesSection } from '../catalogue/tiles/ServicesSection';
import { translate } from '../core/translations/translate';
import { BasicPage } from '../widgets/frames/BasicPage';
import { MenuButton } from '../widgets/frames/MenuButton';
import { PageHeader } from '../widgets/frames/PageHeader';

/** What there is for lines, kind by kind: each has the page of a service. */
const KINDS = {
  BUY_CREDIT_BUNDLES: 'TELCO.SERVICES.BUY_CREDIT_BUNDLES',
  BUY_AND_SHARE_AIRTIME: 'TELCO.SERVICES.BUY_AND_SHARE_AIRTIME',
  BUY_DATA_BUNDLES: 'TELCO.SERVICES.BUY_DATA_BUNDLES',
  BUY_VOICE_BUNDLES: 'TELCO.SERVICES.BUY_VOICE_BUNDLES',
  HOME_INTERNET: 'ZMY.CORVANEPRODUCT.HOME_INTERNET',
  LAND_LINE_AND_HOME_INTERNET: 'TELCO.SERVICES.HOME_INTERNET',
} as const;

export type ServiceGroup = keyof typeof KINDS;

export function ServicesOfKindPage({ kind }: { kind: ServiceGroup }) {
  const { services, menu } = HUBS[KINDS[kind]];
  const hasBottomBar = kind === 'LAND_LINE_AND_HOME_INTERNET';
  return (
    <BasicPage
      header={
        <PageHeader title={translate(`SERVICES_NAME.${kind}`)} actions={hasBottomBar && <MenuButton />} />
      }
      bottomNavigation={hasBottomBar && <BottomBar />}
    >
      <ServicesSection services={servicesOf(...services)} menu={menu} />
    </BasicPage>
  );
}
