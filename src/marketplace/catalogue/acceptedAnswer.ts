import { ApiError, isRefusal } from '../../backend/ApiError';
import { missingAnswer } from '../../backend/missingAnswer';
import { unlessRefused } from '../../backend/unlessRefused';
import { type Fields, textOf } from '../../core/values/fieldReaders';

/**
 * The shop also says no in answers that have succeeded: its reason is thrown, like that of any other refusal. After an
 * answer that says nothing at all, nobody knows whether it has done what it was asked.
 */
export function acceptedAnswer(answer: unknown): Fields {
  const fields = unlessRefused(answer);
  const { responseStatus, message } = fields;
  if (responseStatus === 'OK') return fields;
  const reason = textOf(message);
  throw reason || textOf(responseStatus) ? new ApiError(reason ?? '', 200) : missingAnswer();
}

/** Such an answer says no to the very thing that was asked. After any other failure that may be right all the same. */
export function isPlainNo(error: unknown): boolean {
  return isRefusal(error) && error.status === 200;
}
