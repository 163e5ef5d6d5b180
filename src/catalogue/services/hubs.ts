import type { ServiceId } from './builtInServices';

interface Hub {
  services: readonly ServiceId[];
  /** The published ones that are meant for this menu stand among them. */
  menu: string;
}

const AT_HOME: readonly ServiceId[] = [
  'ZMY.CORVANEPRODUCT.NETTORA_CGU',
  'ZMY.CORVANEPRODUCT.NETTORA.SUBSCRIPTION',
  'ZMY.CORVANEPRODUCT.NETTORA_CONSO',
  'ALL.SURVEY',
  'ALL.HELP',
  'DIMELO',
];

/** Services whose page leads to others, which belong to them. */
export const HUBS = {
  'TELCO.SERVICES.BUY_CREDIT_BUNDLES': {
    menu: 'BUY_BUNDLES',
    services: [
      'TELCO.SERVICES.PASS.TRAVEL',
      'TELCO.SERVICES.BUY_VOICE_BUNDLES',
      'TELCO.SERVICES.BUY_DATA_BUNDLES',
      'TELCO.SERVICES.BUY_AND_SHARE_AIRTIME',
      'TELCO.SERVICES.PASS.ROAMING_DATA',
      'TELCO.SERVICES.PASS.ROAMING_VOICE',
    ],
  },
  'TELCO.SERVICES.BUY_AND_SHARE_AIRTIME': {
    menu: 'BUY_AND_SHARE_AIRTIME',
    services: ['TELCO.SERVICES.PASS.VOICE', 'TELCO.SERVICES.P2P', 'TELCO.SERVICES.EMERGENCY_CREDIT_DATA'],
  },
  'TELCO.SERVICES.BUY_DATA_BUNDLES': {
    menu: 'BUY_DATA_BUNDLES',
    services: [
      'TELCO.SERVICES.PASS.DATA',
      'TELCO.SERVICES.PASS.INTERNATIONAL',
      'TELCO.SERVICES.PASS.NETVO',
      'TELCO.SERVICES.PASS.PALVO',
      'TELCO.SERVICES.PASS.PALVO_1GO',
      'TELCO.SERVICES.PASS.DATA_NIGHT',
      'TELCO.SERVICES.PASS.DATA_KRC',
      'TELCO.SERVICES.PASS.NETVO_PLUS',
    ],
  },
  'TELCO.SERVICES.BUY_VOICE_BUNDLES': {
    menu: 'BUY_VOICE_BUNDLES',
    services: ['TELCO.SERVICES.PASS.MIX', 'TELCO.SERVICES.PASS.PEMARO'],
  },
  'ZMY.CORVANEPRODUCT.HOME_INTERNET': { menu: 'INTERNET_AT_HOME', services: AT_HOME },
  'TELCO.SERVICES.HOME_INTERNET': { menu: 'HOME_INTERNET', services: AT_HOME },
  'ZMY.SERVICES.BILLERS': { menu: 'BILLERS', services: [] },
} satisfies Partial<Record<ServiceId, Hub>>;

/** Those whose page leads to a service, or to a published one by its menus. */
export function hubsOf(id: string, menus: readonly string[] = []): readonly string[] {
  return Object.entries<Hub>(HUBS)
    .filter(([, { services, menu }]) => menus.includes(menu) || services.some((each) => each === id))
    .map(([hub]) => hub);
}

const SHARED_PAGES: readonly (readonly ServiceId[])[] = [
  ['BOTTOM_NAVBAR.QR_CODE', 'ZMY.SERVICES.PAY_WITH_QRCODE'],
];

/** A service, and those that have the same page. */
export function withSharers(id: string): readonly string[] {
  return SHARED_PAGES.find((services) => services.some((each) => each === id)) ?? [id];
}
