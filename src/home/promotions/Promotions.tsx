import type { Loaded } from '../../backend/Loaded';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { serviceName } from '../../catalogue/services/Service';
import { useMiniServices } from '../../catalogue/useMiniServices';
import { container } from '../../core/Container';
import type { PageSpec } from '../../core/navigation/route';
import { OfferSlides } from '../../engagement/promotions/OfferSlides';
import { QrCardPlace } from '../../wallet/payments/qrCard/QrCardPlace';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { PageView } from '../../widgets/stack/PageView';
import type { HomeStore } from '../HomeStore';
import { profitText } from './Profit';
import styles from './Promotions.module.css';
import { ShortcutCard } from './ShortcutCard';

/** Drawing codes takes more code than all the rest of home. */
const qrCard: PageSpec = {
  load: () => import('../../wallet/payments/qrCard/QrCard').then((it) => it.QrCard),
};

/** What lies below the first sight of home. What comes late and may be of any length lies beneath all the rest. */
export function Promotions({ home }: { home: HomeStore }) {
  const ads = itemsOf(home.ads);
  const catalogue = container.get(ServiceCatalogue);
  const profits = itemsOf(home.profits)?.filter(({ service }) => catalogue.isFor(service));
  const miniServices = useMiniServices('HOME');
  return (
    <>
      {ads ? (
        <OfferSlides offers={ads} />
      ) : (
        <SkeletonBox height="var(--banner-height)" radius="var(--radius-m)" />
      )}
      <PageView spec={qrCard} meanwhile={<QrCardPlace />} />
      {!profits && <SkeletonBox height={64} radius="var(--radius-m)" />}
      {profits && profits.length + miniServices.length > 0 && (
        <section class={styles.cards}>
          {profits.map((profit, index) => (
            <ShortcutCard
              key={profit.service.id}
              service={profit.service}
              text={profitText(profit)}
              image={profit.image}
              index={index}
            />
          ))}
          {miniServices.map((service, index) => (
            <ShortcutCard
              key={service.id}
              service={service}
              text={serviceName(service)}
              index={profits.length + index}
            />
          ))}
        </section>
      )}
    </>
  );
}

/** Nothing while they are on their way. What can't be had takes no room. */
function itemsOf<T>({ value, problem }: Loaded<readonly T[]>): readonly T[] | undefined {
  return value ?? (problem === undefined ? undefined : []);
}
