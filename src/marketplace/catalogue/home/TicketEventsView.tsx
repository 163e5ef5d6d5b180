import { translate } from '../../../core/translations/translate';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { SectionTitle } from '../../../widgets/sections/SectionTitle';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import { openCategory } from './CategoriesStrip';
import { EventOfferCard } from './EventOfferCard';
import type { Showcase } from './Showcase';
import styles from './TicketEventsView.module.css';

/** All events, and the ways to each kind of them. */
export function TicketEventsView({ showcase: { categories, events } }: { showcase: Showcase }) {
  return (
    <>
      <SectionTitle title={translate('MARKETPLACE.TICKET.ALL_EVENT')} />
      <div class={styles.kinds}>
        {categories.value?.map((category) => (
          <button key={category.id} type="button" onClick={() => openCategory(category)}>
            {category.label}
          </button>
        ))}
      </div>
      <LoadedList
        list={events}
        emptyText={translate('MARKETPLACE.NO_TICKET_EVENTS')}
        emptyIcon="ticket"
        skeleton={<SkeletonBox height={280} radius="var(--radius-m)" />}
      >
        {(offers) => offers.map((offer) => <EventOfferCard key={offer.id} offer={offer} />)}
      </LoadedList>
    </>
  );
}
