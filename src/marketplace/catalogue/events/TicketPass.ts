import { type Fields, numberOf, textOf } from '../../../core/values/fieldReaders';

/** One of the prices of an event. */
export interface TicketPass {
  id: number;
  name?: string;
  /** What customers know it by. */
  value: string;
  /** For one; 0 when it is free. */
  amount: number;
  /** How many are left. */
  quantite: number;
  /** The most that one purchase may take. */
  quantityAllowed: number;
}

/** A price that nobody knows can't be paid: such a pass is left out. */
export function readTicketPass(row: Fields): TicketPass | undefined {
  const amount = numberOf(row.amount);
  const quantite = numberOf(row.quantite);
  if (amount === undefined || quantite === undefined) return undefined;
  const name = textOf(row.name);
  return {
    id: numberOf(row.id) ?? 0,
    name,
    value: textOf(row.value) ?? name ?? '',
    amount,
    quantite,
    quantityAllowed: numberOf(row.quantityAllowed) ?? 0,
  };
}
