import { ServiceCatalogue } from '../catalogue/ServiceCatalogue';
import { serviceOf } from '../catalogue/services/builtInServices';
import { serviceName } from '../catalogue/services/Service';
import { ServiceIcon } from '../catalogue/tiles/ServiceIcon';
import { container } from '../core/Container';
import { ActionButton } from '../widgets/sheets/ActionButton';
import { SEND_MONEY } from './HomeStore';

const sendMoney = serviceOf(SEND_MONEY);

export function SendMoneyButton() {
  const catalogue = container.get(ServiceCatalogue);
  if (!catalogue.isFor(sendMoney)) return null;
  return (
    <ActionButton
      label={serviceName(sendMoney)}
      icon={<ServiceIcon service={sendMoney} size={20} />}
      onTap={() => catalogue.open(sendMoney)}
      filled
      isLarge
    />
  );
}
