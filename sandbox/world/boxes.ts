import { DEMO_PIN } from './customers';

/** Brings the internet into a home. */
export interface Box {
  /** That of the landline. */
  number: string;
  /** Which packages it can have. */
  kind: 'HOME' | 'SHOP';
  /** A box has a PIN of its own. */
  secret: string;
  /** Paid in advance; the owner starts each of them. */
  monthsLeft: number;
}

/** 3912345 has everything, 3912346 nothing. */
export function demoBoxes(): Box[] {
  return [
    { number: '3912345', kind: 'HOME', secret: DEMO_PIN, monthsLeft: 3 },
    { number: '3912346', kind: 'SHOP', secret: DEMO_PIN, monthsLeft: 0 },
  ];
}

/** By login. */
export const FIBRE_LINES = [
  { login: 'kgosi.fibre', forfait: 'Quibo 20', debit: '20000', daysLeft: 18 },
  { login: 'moeti.fibre', forfait: 'Quibo Pro', debit: '100 Mb', daysLeft: -2 },
] as const;
