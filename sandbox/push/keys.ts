import { createHash, createHmac, randomBytes } from 'node:crypto';
import type { World } from '../world/World';

/** Only the operator's own back end and the services that it works with know it. */
const SECRET = randomBytes(32);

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
