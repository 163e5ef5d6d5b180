import { useComputed } from '@preact/signals';
import { useEffect } from 'preact/hooks';
import { trackScreen } from '../backend/tracking';
import { BottomBar } from '../catalogue/menus/BottomBar';
import { container } from '../core/Container';
import { Navigator } from '../core/navigation/Navigator';
import type { PageProps } from '../core/navigation/route';
import { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { UserService } from '../session/UserService';
import { hasNoZmyAccount } from '../wallet/accounts/account/hasNoZmyAccount';
import { WalletsSection } from '../wallet/accounts/cards/WalletsSection';
import { PageScaffold } from '../widgets/frames/PageScaffold';
import { AppIcon } from '../widgets/icons/AppIcon';
import { useEntry } from '../widgets/stack/EntryContext';
import { useStore } from '../widgets/useStore';
import { FavouriteServices } from './FavouriteServices';
import { greetedName } from './greetedName';
import styles from './HomePage.module.css';
import { HomeStore } from './HomeStore';
import { HomeHeader } from './header/HomeHeader';
import { Promotions } from './promotions/Promotions';
import { SendMoneyButton } from './SendMoneyButton';

/** Where a signed-in customer lands. */
export function HomePage(props: PageProps) {
  const { id, address } = useEntry();
  const home = useStore(() => new HomeStore(container));
  const isInSight = useComputed(() => container.get(Navigator).currentPage?.id === id).value;

  useEffect(() => {
    trackScreen('home', 'HomePage');
    home.start(address, props);
  }, [home]);
  useEffect(() => {
    if (isInSight) void home.showFavourites();
  }, [home, isInSight]);

  return (
    <PageScaffold
      header={<HomeHeader />}
      bottomNavigation={<BottomBar />}
      showStories
      onRefresh={() => home.refresh()}
    >
      <div class={styles.firstSight}>
        <Greeting />
        <WalletsSection showMoneyBalance={!hasNoZmyAccount(container.get(StoreData))} showTelcoBalance />
        <SendMoneyButton />
        <FavouriteServices items={home.favourites.value} />
      </div>
      <Promotions home={home} isInSight={isInSight} />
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
