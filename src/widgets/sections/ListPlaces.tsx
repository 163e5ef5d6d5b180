import { SkeletonBox } from '../skeletons/SkeletonBox';
import { SkeletonShimmer } from '../skeletons/SkeletonShimmer';
import { SlowNetworkNote } from '../wait/SlowNetworkNote';
import styles from './ListPlaces.module.css';

/** Keeps the places of a list that is on its way. */
export function ListPlaces({ count = 8 }) {
  return (
    <SkeletonShimmer>
      <div class={styles.places}>
        {Array.from({ length: count }, (_, place) => (
          <SkeletonBox key={place} height={44} />
        ))}
        <SlowNetworkNote />
      </div>
    </SkeletonShimmer>
  );
}
