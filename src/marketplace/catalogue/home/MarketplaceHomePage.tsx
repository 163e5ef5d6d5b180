import { useEffect } from 'preact/hooks';
import { trackEvent, trackScreen } from '../../../backend/tracking';
import { BottomBar } from '../../../catalogue/menus/BottomBar';
import { container } from '../../../core/Container';
import { openRoute } from '../../../core/navigation/navigation';
import type { PageProps } from '../../../core/navigation/route';
import { SettingsStore } from '../../../core/SettingsStore';
import { translate } from '../../../core/translations/translate';
import { Stories } from '../../../engagement/stories/Stories';
import { StoriesStrip } from '../../../engagement/stories/StoriesStrip';
import { HeaderButton } from '../../../widgets/frames/HeaderButton';
import { MenuButton } from '../../../widgets/frames/MenuButton';
import { PageScaffold } from '../../../widgets/frames/PageScaffold';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import { useStore } from '../../../widgets/useStore';
import { CartButton } from '../cart/CartButton';
import { MarketplaceMenu } from '../menu/MarketplaceMenu';
import { showMarketplaceMenu } from '../menu/showMarketplaceMenu';
import styles from './MarketplaceHomePage.module.css';
import { MarketplaceHomeStore } from './MarketplaceHomeStore';
import { ShowcaseView } from './ShowcaseView';
import { SuperCategoryChooser } from './SuperCategoryChooser';

/** The shop's front door. Its goods come in the customer's language: in another one it opens anew. */
export function MarketplaceHomePage({ query }: PageProps) {
  const { currentLanguage } = container.get(SettingsStore);
  useEffect(() => {
    trackScreen('marketPlace', 'MarketPlacePage');
    trackEvent('show_market_place_home_page');
    void container.get(MarketplaceMenu).load();
  }, []);
  return <OpenShop key={currentLanguage} department={query.category} />;
}

function OpenShop({ department }: { department: string | undefined }) {
  const home = useStore(() => new MarketplaceHomeStore(container, department));
  useEffect(() => void home.start(), [home]);
  const refresh = () => {
    void container.get(Stories).refresh();
    return home.refresh();
  };
  const showcase = home.showcase.value;
  return (
    <PageScaffold
      header={
        <>
          <ShopHeader />
          <SuperCategoryChooser home={home} />
        </>
      }
      bottomNavigation={<BottomBar />}
      extraHeader={showcase?.superCategory.type === 'ALL' && <StoriesStrip />}
      onRefresh={refresh}
    >
      {showcase ? (
        <ShowcaseView key={showcase.superCategory.id} showcase={showcase} />
      ) : (
        <SkeletonBox height="var(--banner-height)" radius="var(--radius-m)" />
      )}
    </PageScaffold>
  );
}

function ShopHeader() {
  return (
    <div class={styles.header}>
      <MenuButton />
      <h1 class={styles.title}>{translate('MARKETPLACE.TITLE')}</h1>
      <HeaderButton
        icon="search"
        label={translate('MARKETPLACE.LOOKING_FOR')}
        onTap={() => openRoute('/marketplace/global-search')}
      />
      <CartButton />
      <HeaderButton icon="more" label={translate('MARKETPLACE.MENU')} onTap={showMarketplaceMenu} />
    </div>
  );
}
