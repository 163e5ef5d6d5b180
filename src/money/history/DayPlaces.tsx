import { ListPlaces } from '../../widgets/sections/ListPlaces';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { SkeletonShimmer } from '../../widgets/skeletons/SkeletonShimmer';
import styles from './DayList.module.css';

/** Keeps the places of a day and what happened on it. */
export function DayPlaces() {
  return (
    <SkeletonShimmer>
      <div class={styles.day}>
        <SkeletonBox width={96} height="1.3em" />
      </div>
      <ListPlaces />
    </SkeletonShimmer>
  );
}
