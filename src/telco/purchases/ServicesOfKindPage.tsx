import { servicesOf } from '../../catalogue/items/builtInServices';
import {
  creditItems,
  dataPassItems,
  telcoPurchaseItems,
  voicePassItems,
} from '../../catalogue/items/serviceLists';
import type { UiItem } from '../../catalogue/items/UiItem';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { ServicesPage } from '../../catalogue/tiles/ServicesPage';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { AppScold } from '../../widgets/frames/AppScold';
import { PageHeader } from '../../widgets/frames/PageHeader';

/** What can be bought for a phone line, kind by kind. Mini-services join the kind that they are meant for. */
const SERVICES = {
  BUY_CREDIT_BUNDLES: [
    ...telcoPurchaseItems,
    ...servicesOf('TELCO.SERVICES.PASS.ROAMING_DATA', 'TELCO.SERVICES.PASS.ROAMING_VOICE'),
  ],
  BUY_AND_SHARE_AIRTIME: [...creditItems, ...servicesOf('TELCO.SERVICES.EMERGENCY_CREDIT_DATA')],
  BUY_DATA_BUNDLES: [
    ...servicesOf('TELCO.SERVICES.PASS.DATA', 'TELCO.SERVICES.PASS.INTERNATIONAL'),
    ...dataPassItems,
    ...servicesOf('TELCO.SERVICES.PASS.NETVO_PLUS'),
  ],
  BUY_VOICE_BUNDLES: [...servicesOf('TELCO.SERVICES.PASS.MIX'), ...voicePassItems],
} satisfies Record<string, readonly UiItem[]>;

export type ServiceGroup = keyof typeof SERVICES;

export function ServicesOfKindPage({ kind }: { kind: ServiceGroup }) {
  const items = container.get(ServiceCatalogue).filterServicesByClass<UiItem>(SERVICES[kind]);
  return (
    <AppScold header={<PageHeader title={translate(`SERVICES_NAME.${kind}`)} />}>
      <ServicesPage items={items} menu={kind === 'BUY_CREDIT_BUNDLES' ? 'BUY_BUNDLES' : kind} />
    </AppScold>
  );
}
