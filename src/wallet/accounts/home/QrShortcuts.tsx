/*
 * Draws an ad zone that begins with fixed shortcuts: the customer's QR card, and the scanner as
 * long as no ads were known when the page opened. Both open the same page with different queries.
 * The ads themselves are loaded by the zone, from the same place that was asked for known ones.
 */
import { useState } from 'preact/hooks';
import { openService } from '../../../catalogue/openService';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { AdsService } from '../../../engagement/ads/AdsService';
import { AppIcon, type IconName } from '../../../widgets/icons/AppIcon';
import { AdZone } from '../../../widgets/promotions/AdZone';
import { useSingleRun } from '../../../widgets/useSingleRun';
import styles from './QrShortcuts.module.css';

const QR_PAGE = '/zmy/qrcode-payment/';
const PLACE = [1, 'ZMY_TOP'] as const;

/**
 * Being paid and paying by code, and what the operator promotes beside them. That takes the place of the scanner, but
 * not before the next visit: what lies under the customer's finger stays where it is.
 */
export function QrShortcuts() {
  const ads = container.get(AdsService);
  // The initial function runs once for each mount and the setter is not kept, so ads that arrive
  // later cannot remove the scanner during this visit.
  const [hasAds] = useState(() => Boolean(ads.knownAds(...PLACE)?.length));
  const showCard = () => openService(QR_PAGE, { query: { autoscan: true }, suffix: 'QRCARD' });
  const scan = () => openService(QR_PAGE, { query: { s: 'QRCODE', autoscan: true } });
  return (
    <div class={styles.shortcuts}>
      <AdZone
        hideTitle
        load={() => ads.getAds(...PLACE)}
        fixedItems={[
          <Shortcut key="card" icon="yondo-qrcode" label={translate('MY_QR_CARD')} onTap={showCard} />,
          ...(hasAds
            ? []
            : [
                <Shortcut
                  key="scan"
                  icon="paiement-marchand"
                  label={translate('SCAN_AND_PAY')}
                  onTap={scan}
                />,
              ]),
        ]}
      />
    </div>
  );
}

/**
 * A component of its own so that each button has its own useSingleRun; the scanner is drawn
 * conditionally, where a hook could not be called directly.
 */
function Shortcut({ icon, label, onTap }: { icon: IconName; label: string; onTap: () => unknown }) {
  const { run } = useSingleRun(onTap);
  return (
    <button type="button" class={styles.shortcut} onClick={run}>
      <AppIcon name={icon} size={32} />
      {label}
    </button>
  );
}
