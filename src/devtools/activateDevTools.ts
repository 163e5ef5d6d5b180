import { effect } from '@preact/signals';
import { ApiClient } from '../backend/ApiClient';
import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { AppModule, addPageRoute, addSubModule } from '../core/navigation/AppModule';
import { Navigator } from '../core/navigation/Navigator';
import type { PageSpec } from '../core/navigation/route';
import { StoreData } from '../core/StoreData';
import { whileWaiting } from '../widgets/wait/showPleaseWait';
import { INSPECTOR } from './inspectorAddress';
import { NetworkInspectorStore } from './NetworkInspectorStore';

const ROUTES = 'dev-tools';

/** Whose tools are at hand now, and what takes them away. */
let owner: unknown;
let takeDown = () => {};

export function askForDevTools(): Promise<boolean> {
  return whileWaiting(activateDevTools);
}

/** True when the back end lets this customer look behind the app; the inspector's pages can then be opened. */
export async function activateDevTools(): Promise<boolean> {
  const storeData = container.get(StoreData);
  const { ownNumber: msisdn } = storeData;
  if (msisdn && msisdn === owner) return true;
  const isAllowed = await canActivateDevTools(msisdn);
  debugLog(`Developer tools: ${isAllowed}`);
  // Whoever looks into a bad network still has them once it is back.
  if (isAllowed !== undefined) await storeData.keepForDevice({ _devMode_: isAllowed || null });
  if (isAllowed) bringUpInspector(storeData);
  return isAllowed === true;
}

export async function putDevToolsAway(): Promise<void> {
  takeDown();
  await container.get(StoreData).keepForDevice({ _devMode_: null });
}

/** Nothing where the back end has said neither. */
async function canActivateDevTools(msisdn: unknown): Promise<boolean | undefined> {
  try {
    const answer = await container.get(ApiClient).postJson('/dev-tools/can-activate', { msisdn });
    const { message } = answer as { message?: unknown };
    return String(message).toLowerCase() === 'true';
  } catch (error) {
    debugLog('Nobody allowed the developer tools', error);
    return undefined;
  }
}

/** Lasts until the customer leaves: the next one may not read what was recorded. */
function bringUpInspector(storeData: StoreData): void {
  const inspector = new NetworkInspectorStore(container.get(ApiClient));
  const { root } = container.get(Navigator);
  container.bind(NetworkInspectorStore, () => inspector);
  addSubModule(root, inspectorModule(), ROUTES, INSPECTOR);
  owner = storeData.ownNumber;
  const stopWatching = effect(() => {
    if (storeData.ownNumber !== owner) takeDown();
  });
  takeDown = () => {
    stopWatching();
    owner = undefined;
    inspector.record(false);
    root.routes.delete(ROUTES);
  };
}

function inspectorModule(): AppModule {
  const module = new AppModule();
  const rows: [path: string, load: PageSpec['load']][] = [
    ['/', () => import('./pages/HostsPage').then((it) => it.HostsPage)],
    ['/:host', () => import('./pages/HostPage').then((it) => it.HostPage)],
    ['/:host/:call', () => import('./pages/CallPage').then((it) => it.CallPage)],
  ];
  for (const [path, load] of rows) addPageRoute(module, [], path, { load }, path);
  return module;
}
