import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { BottomBar } from '../../catalogue/menus/BottomBar';
import { serviceOf } from '../../catalogue/services/builtInServices';
import { defaultFavourites, moneyServices } from '../../catalogue/services/serviceLists';
import { FavoriteServicesSection } from '../../catalogue/tiles/FavoriteServicesSection';
import { ServicesSection } from '../../catalogue/tiles/ServicesSection';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { AdsService } from '../../engagement/ads/AdsService';
import { AdZone } from '../../engagement/promotions/AdZone';
import { PageScaffold } from '../../widgets/frames/PageScaffold';
import { AdSlides } from '../promotions/AdSlides';
import { QrShortcuts } from './QrShortcuts';

const services = [...moneyServices, serviceOf('ZMY.SERVICES.P2P_REVERSAL')];

/** All that can be done with money. */
export function ZmyHomePage() {
  useEffect(() => trackScreen('corvaneMoney', 'CorvaneMoneyPage'), []);
  return (
    <PageScaffold title={translate('CORVANE_MONEY')} showMoneyBalance bottomNavigation={<BottomBar />}>
      <QrShortcuts />
      <FavoriteServicesSection page="ZMY" defaults={defaultFavourites.money} />
      <ServicesSection title={translate('SERVICES')} services={services} menu="ZMY" />
      <AdZone
        title={translate('SPECIAL_OFFERS')}
        load={() => container.get(AdsService).getAds(4, 'ZMY_BOTTOM')}
      />
      <AdSlides place="ZMY_SLIDES" />
    </PageScaffold>
  );
}
