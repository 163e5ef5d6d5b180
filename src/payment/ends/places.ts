/** Where customers find what has moved. */
export const PLACES = {
  TRANSACTIONS: '/zmy/last-transactions',
  RECURRENT: '/zmy/last-transactions?segment=RECURRENT',
  REVERSALS: '/zmy/p2p-reversal?segment=HISTORY',
  ORDERS: '/marketplace/my-order',
  TICKETS: '/marketplace/my-tickets',
  SPONSORING: '/sponsoring/',
  SUBSCRIPTIONS: '/marketplace/digital-services',
  /** The airtime has no history: what is left tells. */
  CONSUMPTION: '/telco/suivi-conso/?s=MOBILE',
  RESIDENCE: '/telco/suivi-conso/?s=RESIDENCE',
} satisfies Record<string, string>;

export type Place = keyof typeof PLACES;
