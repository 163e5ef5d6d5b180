/*
 * Draws five equal boxes under a shimmer, to stand where picture cards will appear while their
 * list loads, with a note for slow networks above them.
 */
import { SkeletonBox } from '../widgets/skeletons/SkeletonBox';
import { SkeletonShimmer } from '../widgets/skeletons/SkeletonShimmer';
import { SlowNetworkNote } from '../widgets/wait/SlowNetworkNote';
import styles from './PicturePlaces.module.css';

const COUNT = 5;

/** Keeps the places of cards with a large picture. */
export function PicturePlaces() {
  return (
    <SkeletonShimmer>
      <div class={styles.places}>
        <SlowNetworkNote />
        {Array.from({ length: COUNT }, (_, place) => (
          <SkeletonBox key={place} height={234} radius="var(--radius-m)" />
        ))}
      </div>
    </SkeletonShimmer>
  );
}
