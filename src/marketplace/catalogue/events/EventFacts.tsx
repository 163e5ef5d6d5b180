import { translate } from '../../../core/translations/translate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import type { PhysicalShop } from '../products/PhysicalShop';
import styles from './EventFacts.module.css';
import { eventDateText } from './eventDateText';

/** When and where. */
export function EventFacts({ offer }: { offer: PhysicalShop }) {
  return (
    <span class={styles.facts}>
      <AppIcon name="calendar" size={16} />
      {eventDateText(offer.dateTicket)}
      <AppIcon name="agence" size={16} />
      {offer.lieu ?? translate('MARKETPLACE.DEFINED_PLACE')}
    </span>
  );
}
