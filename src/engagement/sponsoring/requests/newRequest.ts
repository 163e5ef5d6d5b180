import { openRoute } from '../../../core/navigation/navigation';
import { explainDeadLink } from '../../../widgets/dialogs/explainDeadLink';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { fetchRequestTypes } from '../requestTypes';
import { askForRequestType } from './askForRequestType';

const PAGES: Readonly<Record<string, string>> = {
  SPONSORING: '/sponsoring/invite',
  REACTIVATION: '/sponsoring/reactivate',
};

/** Asks whom the customer wants to invite, and ends when the page for that is closed. */
export async function newRequest(): Promise<void> {
  const types = await whileWaiting(fetchRequestTypes);
  const type = types.length < 2 ? 'SPONSORING' : await askForRequestType(types);
  const page = PAGES[type ?? ''];
  if (page) await openRoute(page);
  // The operator may offer what only later releases have a page for.
  else if (type) await explainDeadLink();
}
