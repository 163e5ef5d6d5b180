import { openAnyApp } from '../../platform/openOutside';
import { followOutsideLink } from './followOutsideLink';

/** Follows a link that nobody but the operator writes, such as one to its page elsewhere: any app on the phone may take it. */
export async function followOwnLink(link: string): Promise<void> {
  const address = /^[\w-]+(\.[\w-]+)+(\/|$)/.test(link) ? `https://${link}` : link;
  if ((await openAnyApp(address)) === 'forbidden') await followOutsideLink(address);
}
