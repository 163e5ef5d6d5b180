import type { PageSpec } from '../../core/navigation/route';
import { needsSession } from '../guards/needsSession';
import { moduleOf, page } from './rows';

export const homePage: PageSpec = { load: () => import('../../home/HomePage').then((it) => it.HomePage) };

export const homeModule = moduleOf({
  home: page('/', homePage),
  deeplink: page('/:deeplink', homePage, [needsSession]),
});
