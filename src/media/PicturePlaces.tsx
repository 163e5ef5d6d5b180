import { SkeletonBox } from '../widgets/skeletons/SkeletonBox';
import { SkeletonShimmer } from '../widgets/skeletons/SkeletonShimmer';
import { SlowNetworkNote } from '../widgets/wait/SlowNetworkNote';
import styles from './PicturePlaces.module.css';

/** Keeps the places of cards with a large picture. */
export function PicturePlaces({ count = 5 }) {
  return (
    <SkeletonShimmer>
      <div class={styles.places}>
        {count > 1 && <SlowNetworkNote />}
        {Array.from({ length: count }, (_, place) => (
          <SkeletonBox key={place} height={234} radius="var(--radius-m)" />
        ))}
      </div>
    </SkeletonShimmer>
  );
}
