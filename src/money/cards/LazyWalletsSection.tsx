import type { PageSpec } from '../../core/navigation/route';
import type { ShownBalances } from '../../widgets/frames/frameHooks';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { PageView } from '../../widgets/stack/PageView';

const section: PageSpec = { load: () => import('./WalletsSection').then((it) => it.WalletsSection) };

/** For the page frames: the code of the balances comes with the first page that shows them. */
export function LazyWalletsSection(props: ShownBalances) {
  const height = props.showMoneyBalance ? 168 : 120;
  const place = <SkeletonBox height={height} radius="var(--radius-m)" />;
  return <PageView spec={section} pageProps={props} meanwhile={place} />;
}
