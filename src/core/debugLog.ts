import { withoutSecrets } from './values/withoutSecrets';

let isSilent = true;

/** Production builds stay silent; everywhere else the log tells what happens, never a secret. */
export function silenceDebugLog(silent: boolean): void {
  isSilent = silent;
}

export function debugLog(text: string, ...details: unknown[]): void {
  if (!isSilent) console.debug(text, ...details.map(withoutSecrets));
}
