import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { servicesOf } from '../../../catalogue/services/builtInServices';
import { ServicesSection } from '../../../catalogue/tiles/ServicesSection';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';

const services = servicesOf(
  'ZMY.SERVICES.FINANCIAL.W2B_B2W',
  'ZMY.SERVICES.FINANCIAL.SUBSCRIPTION',
  'ZMY.SERVICES.FINANCIAL.WALLET_TO_BANK',
);

/** All that the wallet does together with banks. */
export function FinancialServicesPage() {
  useEffect(() => trackScreen('financialServices', 'FinancialServicesPage'), []);
  return (
    <BasicPage header={<PageHeader title={translate('FINANCIAL_SERVICES.TITLE')} />}>
      <ServicesSection title={translate('SERVICES')} services={services} menu="FINANCIAL_SERVICES" />
    </BasicPage>
  );
}
