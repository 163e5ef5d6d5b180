import { KeepAlive } from '../backend/KeepAlive';
import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';

/** On a weak network a start may need as long to learn that its session is over. */
const LIFETIME_MS = 20_000;

interface UnusedLink {
  address: string;
  since: number;
  /** How many lines had been left by then: the link is for whoever has tapped it. */
  endedLines: number;
}

let unused: UnusedLink | undefined;

/**
 * A link to sign in, tapped while somebody is signed in: their session may be over without the phone knowing. Once the
 * back end has said that it isn't, the link must not lead into another account later.
 */
export async function keepUnusedLink(address: string): Promise<void> {
  const link = { address, since: performance.now(), endedLines: container.get(StoreData).endedLines };
  unused = link;
  const isSessionGood = await container.get(KeepAlive).pingSession();
  if (isSessionGood && unused === link) unused = undefined;
}

/** For a session that turns out to be over, before it is cleared: the address of a link that has come just before. */
export function takeUnusedLink(): string | undefined {
  const link = unused;
  unused = undefined;
  if (!link || performance.now() - link.since > LIFETIME_MS) return undefined;
  return link.endedLines === container.get(StoreData).endedLines ? link.address : undefined;
}
