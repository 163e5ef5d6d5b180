/*
 * Shows the figures of the customer's invitations, the buttons to invite and to pay out, and the
 * friends who accepted. One `SponsoringStore` made by the page feeds all three parts; the buttons
 * get the figures as they stand, so they are there before the figures are. Whatever may change the
 * figures, be it the details page, a new request or a payout, is awaited first and then followed
 * by another load.
 */
import { useEffect } from 'preact/hooks';
import { configValue } from '../../backend/configValue';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { proposeMoneyAccount } from '../../money/invitation/proposeMoneyAccount';
import { pay } from '../../payment/pay';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { formatMoney } from '../../widgets/format/formatMoney';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { PageScaffold } from '../../widgets/frames/PageScaffold';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { RecapRow } from '../../widgets/receipt/RecapRow';
import { CardList } from '../../widgets/sections/CardList';
import { LoadedContent } from '../../widgets/sections/LoadedContent';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { SectionTitle } from '../../widgets/sections/SectionTitle';
import { SeparatorLine } from '../../widgets/sections/SeparatorLine';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { useStore } from '../../widgets/useStore';
import { conversionPayment } from './conversionPayment';
import { ReferralRow } from './ReferralRow';
import { newRequest } from './requests/newRequest';
import styles from './SponsoringPage.module.css';
import { SponsoringStore } from './SponsoringStore';
import {
  REFERRAL_STATES,
  type ReferralState,
  SponsorshipRepository,
  type SponsorshipStats,
} from './SponsorshipRepository';
import { SponsorshipStatTile } from './SponsorshipStatTile';

/** Where customers invite friends, and see what that has earned them. */
export function SponsoringPage() {
  // Everything beneath shares this one store, so a load started by a button also renews the tiles
  // and the list.
  const store = useStore(() => new SponsoringStore(container.get(SponsorshipRepository)));
  // Tracks the screen and starts the first load. `load` asks for the figures and the list side by
  // side, and nothing waits for it here: the parts show their own progress.
  useEffect(() => {
    trackScreen('sponsoring', 'SponsoringPage');
    void store.load();
  }, [store]);
  return (
    <PageScaffold
      header={<PageHeader title={translate('SPONSORSHIP.TITLE')} />}
      onRefresh={() => store.load()}
    >
      <LoadedContent loaded={store.stats} skeleton={<StatisticsPlace />}>
        {(stats) => <Statistics store={store} stats={stats} />}
      </LoadedContent>
      <Actions store={store} stats={store.stats.value} />
      <section>
        <SectionTitle title={translate('SPONSORSHIP.YOUR_CHILDREEN')} />
        <LoadedList list={store.accepted} emptyText={translate('SPONSORSHIP.EMPTY')} emptyIcon="sponsoring">
          {(accepted) => (
            <CardList>
              {accepted.map((referral) => (
                <li key={referral.id}>
                  <ReferralRow referral={referral} />
                </li>
              ))}
            </CardList>
          )}
        </LoadedList>
      </section>
    </PageScaffold>
  );
}

/** As high as the figures that come: the buttons beneath must not move away from a thumb. */
function StatisticsPlace() {
  // The second box depends on the same setting as the rewards in `Statistics`. If the two
  // conditions differed, the buttons would jump once the figures arrive.
  return (
    <>
      <SkeletonBox height={133} />
      {showsRewards() && <SkeletonBox height={200} radius="var(--radius-m)" />}
    </>
  );
}

/**
 * Without the setting the answer is no: the tiles still show the counts, but the wallet, the
 * winnings and both notes stay away.
 */
function showsRewards(): boolean {
  return configValue('SPONSORING_BALANCE_MANAGEMENT', 'boolean', false);
}

interface StatisticsProps {
  store: SponsoringStore;
  stats: SponsorshipStats;
}

/**
 * One tile for each entry of `REFERRAL_STATES`, then the rewards if they are switched on. An
 * amount of 0 also stands for one the back end left out, so the two notes appear only above 0
 * rather than promise or demand nothing.
 */
function Statistics({ store, stats }: StatisticsProps) {
  const { counts, wallet, totalWin, minConversionAmount, winInviteFriends } = stats;
  // The tapped state travels in the address, where the details page reads it. Invitations can be
  // taken back there, which makes the counts here outdated; hence the load once `openRoute` is
  // through.
  const showDetails = async (state: ReferralState) => {
    await openRoute('/sponsoring/details', { query: `state=${state}` });
    void store.load();
  };
  return (
    <>
      <div class={styles.tiles}>
        {REFERRAL_STATES.map((state) => (
          <SponsorshipStatTile
            key={state}
            state={state}
            count={counts[state]}
            onTap={() => showDetails(state)}
          />
        ))}
      </div>
      {showsRewards() && (
        <div class={styles.rewards}>
          {winInviteFriends > 0 && (
            <p class={styles.news}>
              {translate('SPONSORSHIP.INVITE_YOUR_FRIENDS_MSG', {
                params: { X: formatMoney(winInviteFriends) },
              })}
            </p>
          )}
          <dl>
            <RecapRow label={translate('SPONSORSHIP.WALLET')}>{formatMoney(wallet)}</RecapRow>
            <RecapRow label={translate('SPONSORSHIP.WIN')}>{formatMoney(totalWin)}</RecapRow>
          </dl>
          {minConversionAmount > 0 && (
            <p>
              {translate('SPONSORSHIP.MIN_CONVERSION_NOTE', {
                params: { X: formatMoney(minConversionAmount) },
              })}
            </p>
          )}
        </div>
      )}
    </>
  );
}

/**
 * Gets `stats` as a value that may be undefined, unlike `Statistics`: inviting must work even
 * while the figures are loading or could not be loaded.
 */
function Actions({ store, stats }: { store: SponsoringStore; stats: SponsorshipStats | undefined }) {
  // The setting can only hide the payout button, it does not suffice to show it. With a
  // `minConversionAmount` of 0 the button is absent, with 500 it is there. Without figures it is
  // there until a problem is known. It gets its tap handler only when the figures have come and
  // say `canConvert`.
  const isShown = configValue('DISPLAY_SPONSORING_CONVERT_BTN', 'boolean', true);
  // While the figures are on their way it keeps its place.
  const mayPayOut = isShown && (stats ? stats.minConversionAmount > 0 : !store.stats.problem);
  // The figures and the list are loaded again however the request ended, as its result is not
  // looked at.
  const invite = async () => {
    await newRequest();
    void store.load();
  };
  // Takes the figures as an argument, so it can't run without them; the amount paid out is the
  // whole `wallet` they hold.
  const convert = async ({ wallet }: SponsorshipStats) => {
    // Must come before `pay`: a customer without this account is led to the proposal instead, and
    // no payment is begun.
    if (hasNoZmyAccount(container.get(StoreData))) return proposeMoneyAccount();
    // From the sending on nobody may take the old figures for what is left.
    if ((await pay(conversionPayment(wallet))) !== 'cancelled') void store.stats.loadAnew();
  };
  return (
    <div class={styles.actions}>
      <ActionButton
        label={translate('SPONSORSHIP.NEW_REQUEST')}
        icon={<AppIcon name="sponsoring" />}
        onTap={invite}
        filled
      />
      {mayPayOut && (
        <>
          <SeparatorLine withOr />
          <ActionButton
            label={translate('SPONSORSHIP.CONVERT')}
            icon={<AppIcon name="wallet" />}
            onTap={stats?.canConvert ? () => convert(stats) : undefined}
          />
        </>
      )}
    </div>
  );
}
