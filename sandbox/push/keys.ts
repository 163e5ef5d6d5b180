import { createHash } from 'node:crypto';
import { PUSH_APP_KEY } from '../appSettings';

/** By which the push service knows a customer. */
export function uniqueIdOf(msisdn: string): string {
  return hashOf(msisdn).slice(0, 32);
}

/** Opens a customer's messages: only the operator's own back end can make it. */
export function inboxKeyOf(msisdn: string): string {
  return hashOf(`inbox of ${PUSH_APP_KEY}${uniqueIdOf(msisdn)}`);
}

function hashOf(text: string): string {
  return createHash('sha256').update(text).digest('hex');
}
