import { useState } from 'preact/hooks';
import { openService } from '../../catalogue/openService';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { AdsService } from '../../engagement/ads/AdsService';
import { AdZone } from '../../engagement/promotions/AdZone';
import { AppIcon, type IconName } from '../../widgets/icons/AppIcon';
import { IconCaption } from '../../widgets/icons/IconCaption';
import { useSingleRun } from '../../widgets/useSingleRun';
import styles from './QrShortcuts.module.css';

const QR_PAGE = '/zmy/qrcode-payment/';
const PLACE = [1, 'ZMY_TOP'] as const;

/**
 * Being paid and paying by code. What the operator promotes stands beside them, and from the next visit on in the place
 * of the scanner: nothing moves under the customer's finger.
 */
export function QrShortcuts() {
  const ads = container.get(AdsService);
  const [hadAds] = useState(() => Boolean(ads.knownAds(...PLACE)?.length));
  const showCard = () => openService(QR_PAGE, { query: { autoscan: true }, suffix: 'QRCARD' });
  const scan = () => openService(QR_PAGE, { query: { s: 'QRCODE', autoscan: true } });
  const card = <Shortcut icon="yondo-qrcode" label={translate('MY_QR_CARD')} onTap={showCard} />;
  const scanner = <Shortcut icon="paiement-marchand" label={translate('SCAN_AND_PAY')} onTap={scan} />;
  return (
    <div class={styles.shortcuts}>
      <AdZone hideTitle load={() => ads.getAds(...PLACE)} fixedItems={hadAds ? [card] : [card, scanner]} />
    </div>
  );
}

function Shortcut({ icon, label, onTap }: { icon: IconName; label: string; onTap: () => unknown }) {
  const { run } = useSingleRun(onTap);
  return (
    <button type="button" class={styles.shortcut} onClick={run}>
      <IconCaption image={<AppIcon name={icon} size={32} />} caption={label} />
    </button>
  );
}
