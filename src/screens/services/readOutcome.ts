import { isBackEndLost, OWN_NO, Refusal } from '../../backend/failures';
import { judge } from '../../backend/readVerdict';
import type { Outcome } from '../../backend/sendOnce';
import { wordsOf } from '../../backend/wordsOf';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { writeKeyValueList } from '../../core/values/writeKeyValueList';
import { fromScript, scriptText } from '../../script';
import type { PlatformAnswer } from './PlatformClient';

/** What concerns the PIN is understood however the platform packs it. */
const ABOUT_PIN = /INVALID_PIN|USER_BLOCKED|MUST_CHANGE_PIN/;

/** What became of a call. All but a clear yes or no may be a lost gateway's, or a yes in words that nobody here knows. */
export function readOutcome(answer: PlatformAnswer): Outcome['outcome'] {
  const status = answer.get('status');
  const code = answer.get('statusCode');
  // A function that has run well may hand on the no that it got.
  const handedOn = fromScript(answer.get('body'));
  const isNoHandedOn = judge(handedOn).verdict === 'no';
  const { error, success } = fieldsOf(handedOn);
  // The platform writes its verdict twice, and -1 for a missing one.
  const own = { error, success, status, statusCode: code === -1 ? null : code };
  if (!isNoHandedOn && judge(own).verdict === 'yes') return 'sent';
  if (answer.get('httpCode') !== 200) return 'unknown';
  const message = scriptText(answer.get('message'));
  const saysNo =
    isNoHandedOn ||
    judge(message).verdict === 'no' ||
    findPinCode(answer) !== undefined ||
    (status === 'FAILED' && (OWN_NO.test(message) || (/^4\d\d$/.test(String(code)) && !isBackEndLost(code))));
  return saysNo ? 'refused' : 'unknown';
}

/** What the app makes of a no, with its code where it has one. */
export function refusalIn(answer: PlatformAnswer): Refusal {
  const { body } = fieldsOf(fromScript(answer));
  const words = wordsIn(answer);
  if (words && OWN_NO.test(words)) return new Refusal(words, 400);
  const CODE = findPinCode(answer) ?? textOf(fieldsOf(body).code) ?? '';
  const MESSAGE = words ?? '';
  return new Refusal(CODE || MESSAGE ? writeKeyValueList({ CODE, MESSAGE }) : '', 400);
}

function findPinCode(answer: PlatformAnswer): string | undefined {
  return ABOUT_PIN.exec(scriptText(answer))?.[0];
}

/** Those of the platform, or of whoever its function has asked: after "OK" its own only say that the function has run. */
export function wordsIn(answer: PlatformAnswer): string | undefined {
  const own = textOf(answer.get('message'));
  const handedOn = wordsOf(fromScript(answer.get('body')));
  return answer.get('status') === 'OK' ? (handedOn ?? own) : (own ?? handedOn);
}
