import { openRoute } from '../core/navigation/navigation';

/** The back end says within seconds of a start whether a session is over. */
const LIFETIME_MS = 60_000;

let unused: { address: string; since: number } | undefined;

/** A link to sign in, tapped while somebody is signed in: their session may be over without the phone knowing. */
export function keepUnusedLink(address: string): void {
  unused = { address, since: performance.now() };
}

/** For the end of a session that nobody has asked for. False when no link has come just before. */
export function followUnusedLink(): boolean {
  const link = unused;
  unused = undefined;
  if (!link || performance.now() - link.since > LIFETIME_MS) return false;
  void openRoute(link.address);
  return true;
}
