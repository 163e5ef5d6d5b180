import { useEffect } from 'preact/hooks';
import { networkReturns } from '../backend/networkReturns';
import { trackScreen } from '../backend/tracking';
import { BottomBar } from '../catalogue/menus/BottomBar';
import { defaultFavourites } from '../catalogue/services/serviceLists';
import { FavoriteServicesSection } from '../catalogue/tiles/FavoriteServicesSection';
import { container } from '../core/Container';
import type { PageProps } from '../core/navigation/route';
import { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { LoyaltyCard } from '../engagement/loyalty/LoyaltyCard';
import { StoriesStrip } from '../engagement/stories/StoriesStrip';
import { WalletsSection } from '../money/cards/WalletsSection';
import { hasNoZmyAccount } from '../session/moneyAccount/hasNoZmyAccount';
import { UserService } from '../session/UserService';
import { useNewDay } from '../widgets/dates/useNewDay';
import { PageScaffold } from '../widgets/frames/PageScaffold';
import { AppIcon } from '../widgets/icons/AppIcon';
import { useEntry } from '../widgets/stack/EntryContext';
import { useInSight } from '../widgets/stack/useInSight';
import { useStore } from '../widgets/useStore';
import { AssistantButton } from './AssistantButton';
import { greetedName } from './greetedName';
import styles from './HomePage.module.css';
import { HomeStore, SEND_MONEY } from './HomeStore';
import { HomeHeader } from './header/HomeHeader';
import { Promotions } from './promotions/Promotions';
import { SendMoneyButton } from './SendMoneyButton';

/** Where a signed-in customer lands. */
export function HomePage(props: PageProps) {
  const { address, id } = useEntry();
  const home = useStore(() => new HomeStore(container, id));
  const isInSight = useInSight();
  useEffect(() => trackScreen('home', 'HomePage'), []);
  useEffect(() => (isInSight ? home.visit(address, props) : undefined), [home, isInSight]);
  useNewDay(() => {
    void home.ads.load({ showNow: true });
    void home.profits.load({ showNow: true });
  });
  useEffect(() => {
    if (isInSight) home.catchUp();
  }, [networkReturns.value]);
  return (
    <PageScaffold
      header={<HomeHeader />}
      bottomNavigation={<BottomBar />}
      extraHeader={<StoriesStrip />}
      floating={<AssistantButton />}
      onRefresh={() => home.refresh()}
    >
      <div class={styles.firstSight}>
        <Greeting />
        <WalletsSection showMoneyBalance={!hasNoZmyAccount(container.get(StoreData))} showTelcoBalance />
        <SendMoneyButton />
        <FavoriteServicesSection page="HOME" defaults={defaultFavourites.home} shownElsewhere={SEND_MONEY} />
      </div>
      <LoyaltyCard />
      <Promotions home={home} />
    </PageScaffold>
  );
}

function Greeting() {
  const { firstName, lastName } = container.get(UserService).currentUser.info;
  return (
    <h1 class={styles.greeting}>
      {translate('HELLO', { params: { X: greetedName(firstName, lastName) } })}
      <AppIcon name="hello-greeting" />
    </h1>
  );
}
