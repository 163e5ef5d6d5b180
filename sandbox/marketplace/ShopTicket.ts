import type { Product } from './products';
import type { EventTicket } from './Shelf';

/** Lets one person in. */
export interface ShopTicket {
  id: number;
  /** What its QR code says. */
  code: string;
  event: Product;
  pass: EventTicket;
  /** How many of the doors it has passed. */
  level: number;
}

export const DOORS = [
  { fr: 'Entrée du site', en: 'Gate' },
  { fr: 'Contrôle', en: 'Security' },
  { fr: 'Place', en: 'Seat' },
];
