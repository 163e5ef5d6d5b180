import { readConfig } from '../../backend/config/configKinds';
import { configValue } from '../../backend/configValue';
import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import {
  FROM_LINK,
  isAppRoute,
  joinQuery,
  queryText,
  readQuery,
  splitAddress,
} from '../../core/navigation/address';
import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { fieldsOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { openAfterSignIn } from '../../session/wantedPage';
import { explainDeadLink } from '../../widgets/dialogs/explainDeadLink';
import { showUnavailable } from '../../widgets/dialogs/showUnavailable';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { MiniServices } from '../MiniServices';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { builtInServices } from '../services/builtInServices';
import { defaultDeepLinks, pagesOfLinks } from './defaultDeepLinks';

const PATIENCE_MS = 5000;
const SHORT_LINK = /^\/?handle\/([^/]*)\/?$/;

/** Opens what a link from outside means. One that means nothing, or nothing any more, leaves what is open alone. */
export async function handleDeeplink(link: URL): Promise<void> {
  const query = Object.fromEntries(link.searchParams);
  try {
    const shortKey = SHORT_LINK.exec(link.pathname)?.[1];
    if (shortKey !== undefined) await openShortLink(shortKey, query);
    else await openPage(link.pathname, query, directionTo(link.pathname));
  } catch (error) {
    debugLog('A link leads nowhere', error);
    await explainDeadLink(error);
  }
}

async function openShortLink(key: string, query: Readonly<Record<string, string>>): Promise<void> {
  const known = configValue('APP_DEEPLINKS', 'map', defaultDeepLinks);
  const targets = Object.hasOwn(known, key) ? known : await fetchTargets();
  // Without an answer it may be one of today's campaign.
  if (!targets) return showUnavailable();
  const target = Object.hasOwn(targets, key) ? targets[key] : undefined;
  const { service: id, miniService } = fieldsOf(target);
  const page = pagesOfLinks.get(id) ?? target;
  const address = miniService ? container.get(MiniServices).addressOf(String(miniService)) : page;
  if (typeof address === 'string' && isAppRoute(address)) {
    const { path, query: own } = splitAddress(address);
    await openPage(path, { ...readQuery(own), ...query });
    return;
  }
  const service = builtInServices.get(String(id));
  if (!service) await explainDeadLink();
  // Nobody knows yet which services this customer may use.
  else if (!isSignedIn.in(container.get(StoreData)))
    openAfterSignIn(joinQuery(`/handle/${key}`, queryText(query)));
  else await container.get(ServiceCatalogue).open(service, queryText({ ...query, [FROM_LINK]: Date.now() }));
}

/** The link of today's campaign is not in the table that came with yesterday's visit. Nothing when no answer came. */
async function fetchTargets(): Promise<Readonly<Record<string, unknown>> | undefined> {
  const entry = await whileWaiting(() => inTime(fetchRemoteConfig('APP_DEEPLINKS'), PATIENCE_MS));
  return entry && (readConfig.map(entry.value || '{}') ?? {});
}

async function openPage(
  path: string,
  query: Readonly<Record<string, string>>,
  direction = NavDirection.FORWARD,
): Promise<void> {
  const address = joinQuery(path, queryText({ ...query, [FROM_LINK]: Date.now() }));
  await openRoute(address, { direction, staysIfRefused: true });
}

/** A withdrawal is confirmed on the home page: there is no need for two of them. */
function directionTo(path: string): NavDirection {
  return path.startsWith('/confirm/trx') ? NavDirection.REPLACE : NavDirection.FORWARD;
}
