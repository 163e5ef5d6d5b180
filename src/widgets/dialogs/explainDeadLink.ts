import { GuardRefusedError } from '../../core/navigation/Navigator';
import { translate } from '../../core/translations/translate';
import { showUnavailable } from './showUnavailable';

/** Why a link opens nothing: its page is for others, or there is none. Neither changes when it is tried again. */
export async function explainDeadLink(error?: unknown): Promise<void> {
  const isForOthers = error instanceof GuardRefusedError;
  await showUnavailable(translate(isForOthers ? 'SERVICE_TEMPORARY_UNAVAILABLE_FOR_CLAZZ' : 'UNKNOWN_LINK'));
}
