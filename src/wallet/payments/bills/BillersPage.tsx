import { useEffect } from 'preact/hooks';
import { Loaded } from '../../../backend/Loaded';
import { MiniServices } from '../../../catalogue/MiniServices';
import { ServiceStates } from '../../../catalogue/states/ServiceStates';
import { ServiceList } from '../../../catalogue/tiles/ServiceList';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { useStore } from '../../../widgets/useStore';

/** The companies whose bills can be paid; each has a mini-service of its own. */
export function BillersPage() {
  const billers = useStore(() => new Loaded(loadBillers, () => translate('BILLERS.FAILED')));
  useEffect(() => void billers.load(), [billers]);
  return (
    <BasicPage header={<PageHeader title={translate('BILLERS.TITLE')} />}>
      <LoadedList list={billers} emptyText={translate('BILLERS.NONE')} emptyIcon="corvane-water-electricity">
        {(services) => <ServiceList services={services} />}
      </LoadedList>
    </BasicPage>
  );
}

async function loadBillers() {
  const services = container.get(MiniServices);
  await services.load();
  if (!services.areTold) throw new Error('Nobody could tell the services');
  return container.get(ServiceStates).inOrder(services.ofMenu('BILLERS'));
}
