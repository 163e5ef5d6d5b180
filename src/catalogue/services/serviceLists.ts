/*
 * Turns ids of built-in services into ordered lists of services: for the bottom bar, for money,
 * for telco, for the account and for the side menu. They are built once, when the module loads,
 * and the longer lists spread the shorter ones, so a list has to be declared above those that use
 * it. `listedServices` joins them with the services beneath the hubs, and a service met twice
 * keeps its first place. `defaultFavourites` differs in holding bare ids.
 */
import { type ServiceId, servicesOf } from './builtInServices';
import { HUBS } from './hubs';
import type { Service } from './Service';

export const bottomBarServices = servicesOf(
  'BOTTOM_NAVBAR.HOME',
  'BOTTOM_NAVBAR.Z_MONEY',
  'BOTTOM_NAVBAR.CORVANE',
  'BOTTOM_NAVBAR.SHOP',
  'BOTTOM_NAVBAR.QR_CODE',
);

/**
 * In `listedServices` the self-identification stands further up than the other two, since
 * `telcoHomeServices` names it as well and is spread earlier.
 */
export const accountServices = servicesOf(
  'ALL.ACCOUNT.CHANGE_CODE',
  'ALL.SELF_IDENTIFICATIONS',
  'ALL.ACCOUNT.FORGET_CODE',
);

const telcoPurchaseServices = servicesOf(
  'TELCO.SERVICES.PASS.TRAVEL',
  'TELCO.SERVICES.BUY_VOICE_BUNDLES',
  'TELCO.SERVICES.BUY_DATA_BUNDLES',
  'TELCO.SERVICES.BUY_AND_SHARE_AIRTIME',
);

export const moneyServices = servicesOf(
  'ZMY.SERVICES.TRANSFERT',
  'ZMY.SERVICES.CASHOUT',
  'ZMY.SERVICES.CASHIN',
  'ZMY.SERVICES.BILLERS',
  'ZMY.SERVICES.LAST_TRANSACTIONS',
  'ALL.SPONSORING',
  'ZMY.SERVICES.TARIF',
  'ZMY.SERVICES.FINANCIERS',
  'ZMY.SERVICES.PAY_WITH_QRCODE',
);

/** What can be done for somebody whose card was scanned. */
export const scannedUserServices = servicesOf(
  'ZMY.SERVICES.TRANSFERT',
  'TELCO.SERVICES.PASS.TRAVEL',
  'TELCO.SERVICES.PASS.INTERNATIONAL',
  'TELCO.SERVICES.PASS.MIX',
  'TELCO.SERVICES.PASS.VOICE',
  'TELCO.SERVICES.P2P',
);

/**
 * The first six set the order. The four purchase services spread after them are all among those
 * six already, so they add nothing now; one that is added only to `telcoPurchaseServices` would
 * come last here.
 */
export const telcoHomeServices = unique([
  ...servicesOf(
    'TELCO.SERVICES.BUY_AND_SHARE_AIRTIME',
    'TELCO.SERVICES.BUY_DATA_BUNDLES',
    'TELCO.SERVICES.BUY_VOICE_BUNDLES',
    'ZMY.CORVANEPRODUCT.HOME_INTERNET',
    'TELCO.SERVICES.PASS.TRAVEL',
    'ALL.SELF_IDENTIFICATIONS',
  ),
  ...telcoPurchaseServices,
]);

const gameServices = servicesOf('GAMES.WHEEL_OF_FORTUNE');

/** The side menu's groups, with a line between them. */
export const sideMenuGroups = [
  servicesOf('ALL.ACCOUNTSETTINGS'),
  servicesOf('ALL.FIND', 'ZMY.ABOUT', 'ALL.AGENCIES', 'DIMELO'),
  servicesOf('ALL.SETTINGS.FAVORITES', 'ALL.SURVEY', 'ALL.SETTINGS', 'ALL.HELP'),
];

/** What a customer can look for. */
export const listedServices = unique([
  ...moneyServices,
  ...telcoHomeServices,
  ...gameServices,
  ...bottomBarServices,
  ...servicesOf(...HUBS['TELCO.SERVICES.HOME_INTERNET'].services),
  ...servicesOf('ZMY.CORVANEPRODUCT.FO.SUIVI_CONSO', 'ZMY.SERVICES.FINANCIAL.WALLET_TO_BANK'),
  ...accountServices,
  ...sideMenuGroups.flat(),
  ...Object.values(HUBS).flatMap(({ services }) => servicesOf(...services)),
  ...servicesOf(
    'ZMY.SERVICES.P2P_REVERSAL',
    'ZMY.SERVICES.ACTIVATE_CARD',
    'TELCO.SERVICES.LOYALTY',
    'ZMY.SERVICES.ESPORT',
    'ALL.CORNER_TV',
  ),
]);

/** What a customer is offered on each page before there is anything better to go by. */
export const defaultFavourites = {
  home: [
    'TELCO.SERVICES.BUY_DATA_BUNDLES',
    'TELCO.SERVICES.BUY_VOICE_BUNDLES',
    'BOTTOM_NAVBAR.QR_CODE',
    'ZMY.SERVICES.BILLERS',
  ],
  money: [
    'TELCO.SERVICES.BUY_DATA_BUNDLES',
    'TELCO.SERVICES.BUY_VOICE_BUNDLES',
    'ZMY.SERVICES.CASHIN',
    'ZMY.SERVICES.BILLERS',
  ],
  telco: [
    'TELCO.SERVICES.BUY_CREDIT_BUNDLES',
    'TELCO.SERVICES.HOME_INTERNET',
    'TELCO.SERVICES.BUY_DATA_BUNDLES',
    'TELCO.SERVICES.PASS.VOICE',
  ],
} satisfies Record<string, readonly ServiceId[]>;

/**
 * A Set keeps the order of first insertion and compares objects by identity, so two separate
 * objects with the same id would both stay. As a function declaration it is hoisted, which lets
 * the lists above call it.
 */
function unique(services: readonly Service[]): readonly Service[] {
  return [...new Set(services)];
}
