import { cssLength, type Length } from '../cssLength';
import { SkeletonShimmer } from './SkeletonShimmer';
import styles from './skeletons.module.css';

interface SkeletonBoxProps {
  width?: Length;
  height: Length;
  radius?: Length;
}

/** Keeps the place of a picture, a button or a card that is still to come. */
export function SkeletonBox({ width = '100%', height, radius = 'var(--radius-s)' }: SkeletonBoxProps) {
  const look = { width: cssLength(width), height: cssLength(height), borderRadius: cssLength(radius) };
  return (
    <SkeletonShimmer>
      <div class={styles.shape} style={look} />
    </SkeletonShimmer>
  );
}
