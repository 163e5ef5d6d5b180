import { fieldsOf, numberOf, textOf } from '../../core/values/fieldReaders';

/** What the operator has set for one service. A text that is not set is empty. */
export interface ServiceState {
  /** "open", "closed" or "close". */
  state: string;
  /** Why it is closed. */
  alert: string;
  /** The versions of the app that may not use it: "3.1.0-*;3.2.0-245". */
  forbiddenVersions: string;
  /** Which accounts may pay for it. */
  allowedWallets: string;
  /** The kind of customer that does not see it. */
  hiddenFrom: string;
  weight: number;
}

export function readServiceState(entry: unknown): ServiceState {
  const given = fieldsOf(entry);
  const text = (name: string) => textOf(given[name]) ?? '';
  const weight = numberOf(given.weight);
  return {
    state: text('state'),
    alert: text('alert'),
    forbiddenVersions: text('forbidenVersions'),
    allowedWallets: text('allowWallets'),
    hiddenFrom: text('profil'),
    weight: weight !== undefined && Number.isInteger(weight) ? weight : 1,
  };
}
