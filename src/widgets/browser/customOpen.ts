import { trackScreen } from '../../backend/tracking';
import { followOutsideLink } from '../dialogs/followOutsideLink';
import { openWebPage, type WebPageOptions } from './openWebPage';

interface CustomOpenOptions extends WebPageOptions {
  screenName?: string;
}

/** Opens a link as the operator writes it: web pages stay in the app unless they ask for the phone's browser. */
export async function customOpen(link: string, options: CustomOpenOptions = {}): Promise<void> {
  const { screenName = 'WebView', ...display } = options;
  const isWebPage = link.startsWith('http');
  if (isWebPage) trackScreen(screenName, screenName);
  const leavesApp = link.includes('b=system') || link.startsWith('http:');
  if (isWebPage && !leavesApp) await openWebPage(link, display);
  else await followOutsideLink(link);
}
