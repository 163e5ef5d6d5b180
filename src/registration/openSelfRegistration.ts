import { configValue } from '../backend/configValue';
import { openRoute } from '../core/navigation/navigation';

const REGISTRATION = '/account/zmy/self?action=som';

/** Leads a customer without a money account to the page where one is opened. */
export function openSelfRegistration(): Promise<unknown> {
  return openRoute(configValue('SELF_REDIRECTION_URL', 'text', REGISTRATION) || '/self-som?action=som');
}
