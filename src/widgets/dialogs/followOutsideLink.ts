import { openLink } from '../../core/navigation/openLink';

/** Follows a link that an operator or partner has written. The customer is told when it leads nowhere. */
export async function followOutsideLink(link: string): Promise<void> {
  if (await openLink(link)) return;
  const { showUnavailable } = await import('./showUnavailable');
  await showUnavailable();
}
