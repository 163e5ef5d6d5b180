import { useLayoutEffect, useState } from 'preact/hooks';
import { debugLog } from '../../../core/debugLog';
import type { ShownBalances } from '../../../widgets/frames/frameHooks';
import { SkeletonBox } from '../../../widgets/skeletons/SkeletonBox';
import type { WalletsSection } from './WalletsSection';

/** For the page frames: the code of the balances comes with the first page that shows them. */
export function LazyWalletsSection(props: ShownBalances) {
  const [Section, setSection] = useState<typeof WalletsSection>();
  // Before the first drawing is seen, so that code which is here already leaves no gap.
  useLayoutEffect(() => {
    import('./WalletsSection').then(
      (it) => setSection(() => it.WalletsSection),
      (error) => debugLog('The balances could not be loaded', error),
    );
  }, []);
  const height = props.showMoneyBalance ? 154 : 120;
  return Section ? <Section {...props} /> : <SkeletonBox height={height} radius="var(--radius-m)" />;
}
