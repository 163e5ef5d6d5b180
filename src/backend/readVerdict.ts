import type { DataMap } from '../core/StoreData';
import { fieldsOf, isRecord } from '../core/values/fieldReaders';
import { NoAnswer, OWN_NO, Refusal } from './failures';
import { type Answer, decodeBody, looksLikeWebPage, parseJson } from './readAnswer';

export interface Expected {
  /** A field of the answer that has to say "OK" or 200. */
  okKey?: string;
  /** The back end may say yes in a plain text. */
  takesText?: boolean;
  /** A yes names the payment or the new balance. Without them a sentence may say anything, such as that all is closed. */
  namesPayment?: boolean;
}

/** In a success, a text may also hold a code for the customer. */
const BEGINS_WITH_REFUSAL =
  /^(CODE:|IDENTICAL_TRANSACTION|INVALID_PIN|MUST_CHANGE_PIN|USER_BLOCKED|99033;|KO$)/;
const STATUS_KEYS = ['responseStatus', 'statusCode', 'status'];
const REFERENCE_KEYS = ['txnid', 'txnId', 'transactionId', 'trid'];
const BALANCE_KEYS = ['newbalance', 'newBalance'];
/** "INSUFFICIENT_BALANCE". A code for the customer has digits, or is none in capitals. */
const NAME_OF_ERROR = /^(?!SUCCESS|OK$)[A-Z]+(_[A-Z]+)*$/;

/** Gives whatever stands under these names. */
type Find = (...keys: string[]) => readonly unknown[];

/**
 * What an answer says about a payment or a new PIN: a yes is given, a no is thrown as a `Refusal`. Only the back end's
 * own words are either; after anything else it may have been done, and that counts as `NoAnswer`.
 */
export function readVerdict(answer: Answer, { okKey, takesText, namesPayment }: Expected): DataMap | string {
  const isSuccess = answer.status === 200;
  const { text, records, words } = unpack(decodeBody(answer).trim());
  const find: Find = (...keys) =>
    keys.flatMap((key) => records.map((record) => record[key])).filter((each) => (each ?? '') !== '');
  const statuses = find(...STATUS_KEYS);
  const verdicts = okKey ? find(okKey) : [];

  const refusal = words.find((each) => (isSuccess ? BEGINS_WITH_REFUSAL : OWN_NO).test(each));
  const saysNo = statuses.includes('KO') || verdicts.some(isNo);
  if (refusal || (isSuccess && saysNo)) {
    throw new Refusal(refusal ?? words[0], find('status')[0] ?? answer.status);
  }
  const isFailure = saysFailure(find);
  const isClean = records.length > 0 && !isFailure && !namesError(find);
  const isProven = !namesPayment || words.every(isOk) || find(...REFERENCE_KEYS, ...BALANCE_KEYS).length > 0;
  const saysYes = isClean && isProven && [...statuses, ...verdicts].every(isOk);
  if (isSuccess && saysYes && (!okKey || verdicts.length)) return Object.assign({}, ...records);
  if (isSuccess && takesText && isText(text)) return text;
  // Whatever a gateway says is not for customers.
  throw new NoAnswer(
    `Neither a yes nor a no, with status ${answer.status}`,
    isSuccess && records.length && !isFailure ? words[0] : undefined,
  );
}

/** Some services pack their own answer into the `body` of another, as a record, as its JSON, or in words. */
function unpack(answer: string) {
  const value = parseJson(answer);
  const text = value === undefined && !looksLikeWebPage(answer) ? answer : value;
  const { body } = fieldsOf(value);
  const packed = typeof body === 'string' ? (parseJson(body) ?? body) : body;
  const records = [value, packed].filter(isRecord);
  return { text, records, words: [text, ...records.map(({ message }) => message), packed].filter(isText) };
}

/** As gateways write it that answer with status 200 whatever happens. */
function saysFailure(find: Find): boolean {
  return find('error').some(Boolean) || find('success').some((each) => String(each) === 'false');
}

/** An error without the words for a refusal: with a reference beside it, the money has moved all the same. */
function namesError(find: Find): boolean {
  const isNamed =
    find('errorCode').some((code) => Number(code) !== 0) ||
    find('code').some((code) => NAME_OF_ERROR.test(String(code)));
  return isNamed && !find(...REFERENCE_KEYS).length;
}

function isText(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}

/** As the back end writes that all went well: "OK", "SUCCESS", 200. */
export function isOk(value: unknown): boolean {
  return /^(ok|success)$/i.test(String(value)) || isWithin(value, 200);
}

/** Any other word, but for a lost gateway's, and for "PENDING": that may still become a yes. */
function isNo(verdict: unknown): boolean {
  return !isOk(verdict) && !isWithin(verdict, 500) && verdict !== 'PENDING';
}

function isWithin(status: unknown, hundred: number): boolean {
  return Number(status) >= hundred && Number(status) < hundred + 100;
}
