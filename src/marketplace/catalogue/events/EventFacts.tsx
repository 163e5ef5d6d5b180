import { translate } from '../../../core/translations/translate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { IconCaption } from '../../../widgets/icons/IconCaption';
import type { PhysicalShop } from '../products/PhysicalShop';
import styles from './EventFacts.module.css';
import { eventDateText } from './eventDateText';

/** When and where. */
export function EventFacts({ offer }: { offer: PhysicalShop }) {
  return (
    <span class={styles.facts}>
      <IconCaption
        direction="horizontal"
        image={<AppIcon name="calendar" size={16} />}
        caption={eventDateText(offer.dateTicket)}
      />
      <IconCaption
        direction="horizontal"
        image={<AppIcon name="agence" size={16} />}
        caption={offer.lieu ?? translate('MARKETPLACE.DEFINED_PLACE')}
      />
    </span>
  );
}
