import { OWN_NO } from '../../backend/failures';
import { judge } from '../../backend/readVerdict';
import type { Outcome } from '../../backend/sendOnce';
import { textOf } from '../../script';
import type { PlatformAnswer } from './PlatformClient';

/** What concerns the PIN is understood however the platform packs it. */
const ABOUT_PIN = /INVALID_PIN|USER_BLOCKED|MUST_CHANGE_PIN/;
/** 408 and 499 say that somebody has stopped waiting. */
const REFUSED = /^4(?!08|99)\d\d$/;

/** What became of a call. All but a clear yes or no may be a lost gateway's, or a yes in words that nobody here knows. */
export function readOutcome(answer: PlatformAnswer): Outcome['outcome'] {
  const status = answer.get('status');
  const code = answer.get('statusCode');
  // The platform writes its verdict twice, and -1 for a missing one.
  if (judge({ status, statusCode: code === -1 ? null : code }).verdict === 'yes') return 'sent';
  if (answer.get('httpCode') !== 200) return 'unknown';
  const message = textOf(answer.get('message'));
  const saysNo =
    judge(message).verdict === 'no' ||
    findPinCode(answer) !== undefined ||
    (status === 'FAILED' && (OWN_NO.test(message) || REFUSED.test(String(code))));
  return saysNo ? 'refused' : 'unknown';
}

export function findPinCode(answer: PlatformAnswer): string | undefined {
  return ABOUT_PIN.exec(textOf(answer))?.[0];
}
