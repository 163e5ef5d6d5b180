import type { Customer } from '../../world/customers';
import { Refusal } from '../../world/Refusal';
import type { World } from '../../world/World';

/** By which a company knows a house. */
export interface Account {
  number: string;
  /** The same in groups, as it is read and typed. */
  shown: string;
  holder: string;
  place: string;
}

/** Everybody here pays for two houses: the own one, and that of the mother. */
export function accountsOf({ msisdn, firstName, lastName }: Customer, company: string): Account[] {
  return [
    { number: `${company}2${msisdn}`, holder: `${firstName} ${lastName}`, place: 'Plot 8842, Tlokweng' },
    { number: `${company}3${msisdn}`, holder: `Gorata ${lastName}`, place: 'Plot 311, Molepolole' },
  ].map((account) => ({ ...account, shown: account.number.replace(/\B(?=(\d{4})+$)/g, ' ') }));
}

/** Also for a neighbour's: its holder's phone number is the end of it. */
export function accountOf({ customers }: World, company: string, number: unknown): Account {
  const holder = customers.get(String(number).slice(company.length + 1));
  const account = holder && accountsOf(holder, company).find((each) => each.number === number);
  if (!account) throw UNKNOWN_ACCOUNT;
  return account;
}

const UNKNOWN_ACCOUNT = new Refusal('UNKNOWN_ACCOUNT', {
  fr: 'Ce numéro n’existe pas. Vérifiez-le sur votre facture ou votre compteur.',
  en: 'There is no such number. Check it on your bill or your meter.',
});
