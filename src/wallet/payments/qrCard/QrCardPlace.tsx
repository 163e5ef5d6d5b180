import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';

export const QR_CODE_SIZE = 136;

/** Keeps the card's place until there is a code to show. */
export function QrCardPlace() {
  return <SkeletonBox height={QR_CODE_SIZE + 32} radius="var(--radius-m)" />;
}
