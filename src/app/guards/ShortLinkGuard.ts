import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { Guard, Refusal, Visit } from '../../core/navigation/route';
import { followLink } from '../events/followLink';

/**
 * A short link is no page: it names one, which has guards of its own, so that newcomers reach those that are for them.
 * Where the app starts with such a link, home or the welcome page lies beneath.
 */
export class ShortLinkGuard implements Guard {
  async check({ address }: Visit): Promise<Refusal> {
    const isStart = container.get(Navigator).entries.peek().length === 0;
    return {
      redirect: isStart ? '/home' : undefined,
      afterwards: () => followLink(new URL(address, location.origin)),
    };
  }
}
