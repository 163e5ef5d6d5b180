import { BottomBar } from '../../catalogue/menus/BottomBar';
import { defaultFavourites, telcoHomeServices } from '../../catalogue/services/serviceLists';
import { FavoriteServicesSection } from '../../catalogue/tiles/FavoriteServicesSection';
import { ServicesSection } from '../../catalogue/tiles/ServicesSection';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { AdsService } from '../../engagement/ads/AdsService';
import { LoyaltyCard } from '../../engagement/loyalty/LoyaltyCard';
import { AdZone } from '../../engagement/promotions/AdZone';
import { isMainClass } from '../../session/isMainClass';
import { ConsumptionSummary } from '../../telco/consumption/ConsumptionSummary';
import { PageScaffold } from '../../widgets/frames/PageScaffold';
import { AdSlides } from '../promotions/AdSlides';

/** All that can be done for the customer's own phone line. */
export function TelcoHomePage() {
  return (
    <PageScaffold
      title={translate('SERVICES_NAME.CORVANE')}
      showTelcoBalance
      bottomNavigation={<BottomBar />}
    >
      <LoyaltyCard />
      <FavoriteServicesSection page="TELCO" defaults={defaultFavourites.telco} />
      {isMainClass(container.get(StoreData)) && <ConsumptionSummary />}
      <ServicesSection title={translate('SERVICES')} services={telcoHomeServices} menu="TELCO" />
      <AdZone
        title={translate('SPECIAL_OFFERS')}
        load={() => container.get(AdsService).getAds(4, 'TELCO_BOTTOM')}
      />
      <AdSlides place="TELCO_SLIDES" />
    </PageScaffold>
  );
}
