/*
 * Puts together the money page from parts that fetch or hold their own data: wallets, QR
 * shortcuts, favourites, services, offers and slides. The page itself keeps no state and decides
 * little more than whether the wallets are drawn and which services are listed.
 */
import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { defaultFavourites, moneyItems } from '../../../catalogue/items/serviceLists';
import { BottomBar } from '../../../catalogue/menus/BottomBar';
import { ServiceCatalogue } from '../../../catalogue/ServiceCatalogue';
import { FavouriteServices } from '../../../catalogue/tiles/FavouriteServices';
import { ServiceGroup } from '../../../catalogue/tiles/ServiceGroup';
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AdsService } from '../../../engagement/ads/AdsService';
import { PageScaffold } from '../../../widgets/frames/PageScaffold';
import { AdZone } from '../../../widgets/promotions/AdZone';
import { hasNoZmyAccount } from '../account/hasNoZmyAccount';
import { WalletsSection } from '../cards/WalletsSection';
import { QrShortcuts } from './QrShortcuts';
import { ZmySlides } from './ZmySlides';

/** All that can be done with money. */
export function ZmyHomePage() {
  // The empty list counts the screen once for each mount, not at each drawing.
  useEffect(() => trackScreen('corvaneMoney', 'CorvaneMoneyPage'), []);
  // Without a money account the wallets are left out altogether, while the rest of the page stays.
  // The airtime balance is switched off here.
  return (
    <PageScaffold title={translate('CORVANE_MONEY')} bottomNavigation={<BottomBar />}>
      {!hasNoZmyAccount(container.get(StoreData)) && (
        <WalletsSection showMoneyBalance showTelcoBalance={false} />
      )}
      <QrShortcuts />
      <FavouriteServices page="ZMY" defaults={defaultFavourites.money} />
      <ServiceGroup
        title={translate('SERVICES')}
        items={container.get(ServiceCatalogue).filterServicesByClass(moneyItems)}
        menu="ZMY"
      />
      <AdZone
        title={translate('SPECIAL_OFFERS')}
        load={() => container.get(AdsService).getAds(4, 'ZMY_BOTTOM')}
      />
      <ZmySlides />
    </PageScaffold>
  );
}
