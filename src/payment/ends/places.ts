/** Where customers find what has moved. A page that is still to come has no address: its place is only named. */
export const PLACES = {
  TRANSACTIONS: '/zmy/last-transactions',
  RECURRENT: '/zmy/last-transactions?segment=RECURRENT',
  REVERSALS: '/zmy/p2p-reversal?segment=HISTORY',
  ORDERS: '/marketplace/my-order',
  TICKETS: '/marketplace/my-tickets',
  SUBSCRIPTIONS: '/marketplace/digital-services',
  /** The airtime has no history: what is left tells. */
  CONSUMPTION: undefined,
} satisfies Record<string, string | undefined>;

export type Place = keyof typeof PLACES;
