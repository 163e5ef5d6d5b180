import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { followOutsideLink } from '../dialogs/followOutsideLink';
import { openWebPage, type WebPageOptions } from './openWebPage';

interface CustomOpenOptions extends WebPageOptions {
  screenName?: string;
}

/**
 * Opens a link as the operator writes it: one of the app's own pages, whether by its route or its whole address, or a web
 * page, which stays in the app unless it asks for the phone's browser.
 */
export async function customOpen(link: string, options: CustomOpenOptions = {}): Promise<void> {
  const route = await container.get(Navigator).findOwnRoute(link);
  if (route) return followOutsideLink(route);
  const { screenName = 'WebView', ...display } = options;
  const isWebPage = link.startsWith('http');
  if (isWebPage) trackScreen(screenName, screenName);
  const leavesApp = link.includes('b=system') || link.startsWith('http:');
  if (isWebPage && !leavesApp) await openWebPage(link, display);
  else await followOutsideLink(link);
}
