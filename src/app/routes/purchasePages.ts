import type { PageSpec } from '../../core/navigation/route';
import type { BundleRangeName } from '../../telco/purchases/bundles/bundleRanges';
import { withSettings } from './rows';

const loadBundlePage = () => import('../../telco/purchases/bundles/BundlePage').then((it) => it.BundlePage);

/** All bundles are sold on one page. */
export function bundlePage(range: BundleRangeName): PageSpec {
  return withSettings(loadBundlePage, { range });
}
