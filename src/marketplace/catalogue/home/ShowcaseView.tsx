import { useLayoutEffect, useRef } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { PagedProductSection } from '../cards/PagedProductSection';
import { BannerCarousel } from './BannerCarousel';
import { CategoriesStrip } from './CategoriesStrip';
import type { Showcase } from './Showcase';
import styles from './ShowcaseView.module.css';
import { TicketEventsView } from './TicketEventsView';

/** One super-category, from its top. */
export function ShowcaseView({ showcase }: { showcase: Showcase }) {
  const place = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => place.current?.closest('main')?.scrollTo(0, 0), []);
  return (
    <div ref={place} class={styles.showcase}>
      {showcase.superCategory.type === 'TICKET' ? (
        <TicketEventsView showcase={showcase} />
      ) : (
        <Goods showcase={showcase} />
      )}
    </div>
  );
}

function Goods({ showcase }: { showcase: Showcase }) {
  const { banners, categories, windows, bareList } = showcase;
  return (
    <>
      <BannerCarousel banners={banners} />
      {windows.map((section) => (
        <PagedProductSection key={section.window} {...section} />
      ))}
      {bareList && (
        <LoadedList
          list={bareList}
          emptyText={translate('MARKETPLACE.NO_PRODUCTS_FOUND')}
          emptyIcon="yondo_market-place"
          // The shelves do it themselves. With goods in sight, a banner that came late would push them down.
          onRetry={() => banners.load()}
        >
          {() => null}
        </LoadedList>
      )}
      <CategoriesStrip categories={categories} />
    </>
  );
}
