import { serviceOf } from '../catalogue/items/builtInServices';
import { serviceName } from '../catalogue/items/UiItem';
import { ServiceCatalogue } from '../catalogue/ServiceCatalogue';
import { ServiceIcon } from '../catalogue/tiles/ServiceIcon';
import { container } from '../core/Container';
import { ActionButton } from '../widgets/sheets/ActionButton';
import { SEND_MONEY } from './HomeStore';

const sendMoney = serviceOf(SEND_MONEY);

export function SendMoneyButton() {
  return (
    <ActionButton
      label={serviceName(sendMoney)}
      icon={<ServiceIcon item={sendMoney} size={20} />}
      onTap={() => container.get(ServiceCatalogue).onUiItemClick(sendMoney)}
      filled
      isLarge
    />
  );
}
