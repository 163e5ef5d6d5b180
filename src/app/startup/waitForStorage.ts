import { needDatabase } from '../../platform/database';
import type { JsonStore } from '../../platform/JsonStore';
import { blamePhoneUntil, hasStartedBefore } from './splash';

/**
 * A phone that is slow to tell who is signed in is waited for: a start without that would ask customers to sign in again,
 * and write over what they have chosen. Newcomers have nothing stored. Returns what ends the waiting.
 */
export function waitForStorage(device: JsonStore): () => void {
  needDatabase(hasStartedBefore());
  blamePhoneUntil(device.read(''));
  return () => needDatabase(false);
}
