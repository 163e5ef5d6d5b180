import type { Loaded } from '../../../backend/Loaded';
import { customOpen } from '../../../widgets/browser/customOpen';
import { SlideShow } from '../../../widgets/carousel/SlideShow';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import { useSingleRun } from '../../../widgets/useSingleRun';
import { ShopPicture } from '../cards/ShopPicture';
import type { MarketplaceBanner } from '../products/MarketplaceBanner';
import styles from './BannerCarousel.module.css';

/** What the shop has to say above its shelves. Without anything, it takes no room. */
export function BannerCarousel({ banners }: { banners: Loaded<readonly MarketplaceBanner[]> }) {
  const { value, problem } = banners;
  if (!value) return problem ? null : <SkeletonBox height="var(--banner-height)" radius="var(--radius-m)" />;
  if (!value.some(({ link }) => link)) return null;
  const slides = value.map((banner) => banner.link && <Slide banner={banner} />);
  return <SlideShow key={value.map(({ link }) => link).join()} slides={slides} />;
}

function Slide({ banner: { link = '', name, redirectlink } }: { banner: MarketplaceBanner }) {
  const { run } = useSingleRun(() => customOpen(redirectlink!, { showActions: false }));
  return (
    <button type="button" class={styles.slide} aria-label={name} disabled={!redirectlink} onClick={run}>
      <ShopPicture source={link} />
    </button>
  );
}
