import type { ServiceId } from './services/builtInServices';
import type { Counts } from './UsageCounts';

/**
 * Pages that are counted under a key of their own, and whose service that is: the back end keeps the counts, so the keys
 * stay. Those that no menu names are nobody's.
 */
const PAGES = {
  'TELCO.SERVICES.BUY_VOICE_BUNDLES.PEMARO': 'TELCO.SERVICES.PASS.PEMARO',
  'TELCO.SERVICES.BUY_DATA_BUNDLES.NETVO': 'TELCO.SERVICES.PASS.NETVO',
  'TELCO.SERVICES.BUY_DATA_BUNDLES.NETVO_PLUS': 'TELCO.SERVICES.PASS.NETVO_PLUS',
  'TELCO.SERVICES.BUY_DATA_BUNDLES.PALVO': 'TELCO.SERVICES.PASS.PALVO',
  'TELCO.SERVICES.BUY_DATA_BUNDLES.PALVO_1GB': 'TELCO.SERVICES.PASS.PALVO_1GO',
  'TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_NIGHT': 'TELCO.SERVICES.PASS.DATA_NIGHT',
  'TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_KRC': 'TELCO.SERVICES.PASS.DATA_KRC',
  'TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_KCR': 'TELCO.SERVICES.PASS.DATA_KRC',
  'TELCO.SERVICES.EMERGENCY': 'TELCO.SERVICES.EMERGENCY_CREDIT_DATA',
  'TELCO.SERVICES.P2P_BONUS': undefined,
  'TELCO.SERVICES.SUIVI_CONSO': undefined,
  'TELCO.CORVANE_INTERNET.NETTORA': 'ZMY.CORVANEPRODUCT.NETTORA.SUBSCRIPTION',
  'TELCO.CORVANE_INTERNET.NETTORA_CGU': 'ZMY.CORVANEPRODUCT.NETTORA_CGU',
  'TELCO.CORVANE_INTERNET.NETTORA_CONSO': 'ZMY.CORVANEPRODUCT.NETTORA_CONSO',
  'ZMY.SERVICES.FINANCIAL': 'ZMY.SERVICES.FINANCIERS',
  'SOM.SELF_SOM': 'ALL.SELF_IDENTIFICATIONS',
  'CORNER.TV': 'ALL.CORNER_TV',
  'CORNER.DETAIL': undefined,
  'CORNER.SEE_ALL_PROGRAM': undefined,
} satisfies Record<string, ServiceId | undefined>;

/** All others are counted under the service's own id. */
export type CountedKey = ServiceId | keyof typeof PAGES;

/** How often a service was opened. */
export function usesOf(id: string, counts: Counts): number {
  const ownPages = Object.entries(PAGES).filter(([, service]) => service === id);
  return [id, ...ownPages.map(([key]) => key)].reduce((sum, key) => sum + (counts[key] ?? 0), 0);
}
