import { serviceOf } from '../catalogue/items/builtInServices';
import { serviceName } from '../catalogue/items/UiItem';
import { ServiceCatalogue } from '../catalogue/ServiceCatalogue';
import { ServiceIcon } from '../catalogue/tiles/ServiceIcon';
import { container } from '../core/Container';
import { useSingleRun } from '../widgets/useSingleRun';
import { SEND_MONEY } from './HomeStore';
import styles from './SendMoneyButton.module.css';

const sendMoney = serviceOf(SEND_MONEY);

export function SendMoneyButton() {
  const { run } = useSingleRun(() => container.get(ServiceCatalogue).open(sendMoney));
  return (
    <button type="button" class={styles.button} onClick={run}>
      <ServiceIcon item={sendMoney} size={20} />
      {serviceName(sendMoney)}
    </button>
  );
}
