import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { useInSight } from '../../../widgets/stack/useInSight';
import { useStore } from '../../../widgets/useStore';
import styles from './AllMyTicketsListPage.module.css';
import { MyTicketTile } from './MyTicketTile';
import { TicketsStore, ticketId } from './TicketsStore';

/** The tickets that the customer holds, each with the code for the door. */
export function AllMyTicketsListPage() {
  const store = useStore(() => new TicketsStore(container));
  useEffect(() => {
    trackScreen('allMyTicketsList', 'allMyTicketsListPage');
    void store.tickets.load();
  }, [store]);
  // Under another page nobody sees it, and each question costs data.
  const isInSight = useInSight();
  useEffect(() => (isInSight ? store.follow() : undefined), [store, isInSight]);
  return (
    <BasicPage header={<PageHeader title={translate('MARKETPLACE.TICKET.MY_TICKETS')} />}>
      <LoadedList
        list={store.tickets}
        emptyText={translate('MARKETPLACE.TICKET.NO_HISTORY_TICKET')}
        emptyIcon="ticket"
      >
        {(tickets) => (
          <ul class={styles.tickets}>
            {tickets.map((ticket) => (
              <li key={ticketId(ticket)}>
                <MyTicketTile ticket={ticket} store={store} />
              </li>
            ))}
          </ul>
        )}
      </LoadedList>
    </BasicPage>
  );
}
