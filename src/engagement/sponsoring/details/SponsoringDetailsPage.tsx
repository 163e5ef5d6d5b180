/*
 * Lists the invitations of the state named in the address, with tabs for the kinds if there are
 * several, and lets the customer take back those still open. The page only reads the signals of
 * its `ReferralsStore` and passes taps on to it; loading, filtering and messages to the customer
 * are the store's work.
 */
import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { SegmentedTabs } from '../../../widgets/choices/SegmentedTabs';
import { storedNumberText } from '../../../widgets/contacts/numberText';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { CardList } from '../../../widgets/sections/CardList';
import { EmptyNotice } from '../../../widgets/sections/EmptyNotice';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { TextButton } from '../../../widgets/sheets/TextButton';
import { useStore } from '../../../widgets/useStore';
import { ReferralRow } from '../ReferralRow';
import { isReferralState, SponsorshipRepository } from '../SponsorshipRepository';
import { ReferralsStore } from './ReferralsStore';
import styles from './SponsoringDetailsPage.module.css';

/** The invitations behind a figure of the sponsoring page, which stands in the address as `state`. */
export function SponsoringDetailsPage({ query: { state = '' } }: PageProps) {
  // An address can hold anything: a missing or unknown `state` leads to the open invitations.
  const store = useStore(
    () =>
      new ReferralsStore(
        container.get(SponsorshipRepository),
        container.get(StoreData).ownNumber,
        isReferralState(state) ? state : 'OPENED',
      ),
  );
  // The `void` keeps the promise from being returned, since an effect may return nothing but a
  // function for cleaning up.
  useEffect(() => void store.referrals.load(), [store]);
  const types = store.types.value;
  const emptyText = translate('SPONSORSHIP.NO_SPONSORSHIP_FOUND');
  // Two places can tell that there is nothing. `LoadedList` gets the text for a list without rows,
  // and the notice inside is for rows that are all of another kind. As long as `hasMore` holds,
  // that notice stays away: 20 rows of one kind say nothing about the next page.
  return (
    <BasicPage header={<PageHeader title={translate(`SPONSORSHIP.TITLE_${store.state}`)} />}>
      <div class={styles.details}>
        {types.length > 1 && (
          <SegmentedTabs
            label={translate('SPONSORSHIP.CHOOSE_TYPE')}
            segments={types}
            selectedKey={store.selectedType.value}
            onChange={(type) => {
              // Asks for nothing new. `shown` reads this signal and filters the rows that are
              // already loaded.
              store.selectedType.value = type;
            }}
          />
        )}
        <LoadedList list={store.referrals} emptyText={emptyText} emptyIcon="sponsoring">
          {() =>
            store.shown.length || store.referrals.hasMore ? (
              <Referrals store={store} />
            ) : (
              <EmptyNotice icon="sponsoring" text={emptyText} />
            )
          }
        </LoadedList>
      </div>
    </BasicPage>
  );
}

/**
 * Only open invitations get a button. As `shown` holds a single state, either every row has one or
 * none does. The spoken label names the number, because the visible one is the same in each row.
 */
function Referrals({ store }: { store: ReferralsStore }) {
  return (
    <CardList>
      {store.shown.map((referral) => (
        <li key={referral.id}>
          <ReferralRow referral={referral}>
            {referral.state === 'OPENED' && (
              <TextButton
                label={translate('CANCEL')}
                spokenLabel={translate('SPONSORSHIP.CANCEL', {
                  params: { X: storedNumberText(referral.child) },
                })}
                icon="close"
                onTap={() => store.cancelReferral(referral)}
              />
            )}
          </ReferralRow>
        </li>
      ))}
    </CardList>
  );
}
