import { trackScreen } from '../../backend/tracking';
import { openLink } from '../../core/navigation/openLink';
import { openWebPage, type WebPageOptions } from './openWebPage';

interface CustomOpenOptions extends WebPageOptions {
  screenName?: string;
}

/** Opens a link as the operator writes it: web pages stay in the app unless they ask for the phone's browser. */
export async function customOpen(link: string, options: CustomOpenOptions = {}): Promise<void> {
  const { screenName = 'WebView', ...display } = options;
  if (!link.startsWith('http')) return openLink(link);
  trackScreen(screenName, screenName);
  const leavesApp = link.includes('b=system') || link.startsWith('http:');
  return leavesApp ? openLink(link) : openWebPage(link, display);
}
