import { fieldsOf } from '../../core/values/isRecord';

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

export function parseServiceState(entry: unknown): ServiceState {
  const given = fieldsOf(entry);
  const textOf = (name: string) => (typeof given[name] === 'string' ? given[name] : '');
  return {
    state: textOf('state'),
    alert: textOf('alert'),
    forbiddenVersions: textOf('forbidenVersions'),
    allowedWallets: textOf('allowWallets'),
    hiddenFrom: textOf('profil'),
    weight: /^\s*[+-]?\d+\s*$/.test(String(given.weight)) ? Number(given.weight) : 1,
  };
}
