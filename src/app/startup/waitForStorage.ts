import { needDatabase } from '../../platform/database';
import type { JsonStore } from '../../platform/JsonStore';
import { blamePhoneUntil } from './splash';

/**
 * A phone that is slow to tell who is signed in is waited for: a start without that would ask customers to sign in again,
 * write over what they have chosen, and give the phone another number, under which no PIN is right. Returns what ends the
 * waiting.
 */
export function waitForStorage(device: JsonStore): () => void {
  needDatabase(true);
  blamePhoneUntil(device.read(''));
  return () => needDatabase(false);
}
