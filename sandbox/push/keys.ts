import { createHash, createHmac, randomBytes } from 'node:crypto';
import type { World } from '../world/World';
import { PushSender } from './PushSender';

/** Only the operator's own back end and the services that it works with know it. */
const SECRET = randomBytes(32);

/** The demo's own. Another one can be given, for an app whose settings name the key that belongs to it. */
const { PUSH_PRIVATE_KEY = '4W3mL5SWbouBBi-96z4jiMcaVOLA70oD39M935Qv33Q' } = process.env;

/** Reaches phones on which the app is closed. */
export const pushSender = new PushSender(PUSH_PRIVATE_KEY);

/** By which outside services know a customer. */
export function uniqueIdOf(msisdn: string): string {
  return createHash('sha256').update(msisdn).digest('hex').slice(0, 32);
}

/** What a customer's messages lie under. */
export function inboxOf(msisdn: string, { secrets }: World): string {
  return secrets.batch.android + uniqueIdOf(msisdn);
}

/** What a customer's talk with customer care lies under. */
export function careThreadOf(msisdn: string): string {
  return `${uniqueIdOf(msisdn)}_${msisdn}`;
}

/** Opens what lies under such a name. */
export function keyTo(clientId: string): string {
  return createHmac('sha256', SECRET).update(clientId).digest('hex');
}
