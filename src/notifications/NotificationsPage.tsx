import { useEffect } from 'preact/hooks';
import { Loaded } from '../backend/Loaded';
import { trackScreen } from '../backend/tracking';
import { translate } from '../core/translations/translate';
import { answerNotification } from '../wallet/withdrawals/answerNotification';
import { areWithdrawalsListed } from '../wallet/withdrawals/areWithdrawalsListed';
import { fetchPendingWithdrawals } from '../wallet/withdrawals/checkPendingWithdrawals';
import { WithdrawalCards } from '../wallet/withdrawals/WithdrawalCards';
import { askToConfirm } from '../widgets/dialogs/askToConfirm';
import { HeaderButton } from '../widgets/frames/HeaderButton';
import { PageHeader } from '../widgets/frames/PageHeader';
import { PageScaffold } from '../widgets/frames/PageScaffold';
import { ListPlaces } from '../widgets/sections/ListPlaces';
import { LoadedContent } from '../widgets/sections/LoadedContent';
import { LoadedList } from '../widgets/sections/LoadedList';
import { useStepsBack } from '../widgets/stack/useStepsBack';
import { useStore } from '../widgets/useStore';
import { AlertOffer } from './AlertOffer';
import { refreshAlertPermission } from './alertPermission';
import { arrivals } from './arrivals';
import styles from './NotificationsPage.module.css';
import { NotificationsStore } from './NotificationsStore';
import { NotificationTile } from './NotificationTile';

const NONE = { value: [], problem: undefined };

/** What the operator has written to the customer, beneath the withdrawals that wait for a yes. */
export function NotificationsPage() {
  const store = useStore(() => new NotificationsStore());
  const withdrawals = useStore(
    () => new Loaded(fetchPendingWithdrawals, () => translate('NOTIFICATIONS.WITHDRAWALS_FAILED')),
  );
  const refresh = () => Promise.all([store.load(), withdrawals.load()]);
  const askAbout = async (withdrawal: string) => {
    await answerNotification(withdrawal);
    const hasCard = withdrawals.value?.some(({ transactionId }) => transactionId === withdrawal);
    // What has been paid out must not keep a button, even where no new answer comes.
    if (hasCard) await withdrawals.loadAnew();
  };
  useEffect(() => {
    trackScreen('notifications', 'NotificationsPage');
    refreshAlertPermission();
  }, []);
  useEffect(() => {
    void store.loadNews();
    void withdrawals.load();
  }, [arrivals.value]);
  useStepsBack(store);

  const hasWithdrawals = areWithdrawalsListed();
  const { value: waiting, problem } = hasWithdrawals ? withdrawals : NONE;
  const hasNoMessages = store.messages.value?.length === 0;
  const mayStillCome = hasNoMessages && !waiting && !problem;
  const hasOnlyWithdrawals = hasNoMessages && waiting !== undefined && waiting.length > 0;
  // Where nothing can be loaded one notice is enough.
  const hasAnything = waiting !== undefined || store.messages.value !== undefined;
  return (
    <PageScaffold header={<Header store={store} />} onRefresh={refresh}>
      <AlertOffer />
      {hasAnything && hasWithdrawals && (
        <LoadedContent loaded={withdrawals}>{() => <WithdrawalCards list={withdrawals} />}</LoadedContent>
      )}
      {mayStillCome && <ListPlaces />}
      {!mayStillCome && !hasOnlyWithdrawals && (
        <LoadedList
          list={store.messages}
          emptyText={translate('NOTIFICATIONS.NO_NOTIFICATION')}
          emptyIcon="notifications"
          onRetry={refresh}
        >
          {(messages) => (
            <ul class={styles.messages}>
              {messages.map((message) => (
                <li key={message.id}>
                  <NotificationTile store={store} message={message} onWithdrawal={askAbout} />
                </li>
              ))}
            </ul>
          )}
        </LoadedList>
      )}
    </PageScaffold>
  );
}

function Header({ store }: { store: NotificationsStore }) {
  const count = store.selected.value.size;
  const remove = async () => {
    const isSure = await askToConfirm(
      translate('NOTIFICATIONS.CONFIRM_DELETION', { params: { COUNT: count } }),
      {
        okLabel: translate('DELETE'),
        cancelLabel: translate('CANCEL'),
      },
    );
    if (isSure) await store.deleteSelected();
  };
  const actions = count > 0 && (
    <>
      <HeaderButton
        icon="mail-read"
        label={translate('NOTIFICATIONS.MARK_READ')}
        onTap={() => store.markSelectedRead()}
      />
      <HeaderButton icon="delete" label={translate('DELETE')} onTap={remove} />
    </>
  );
  return <PageHeader title={translate('NOTIFICATIONS.MY_INBOX')} actions={actions} />;
}
