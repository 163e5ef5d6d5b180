import type { DataMap } from '../core/StoreData';
import { type Fields, fieldsOf, isRecord } from '../core/values/fieldReaders';
import { NoAnswer, OWN_NO, Refusal } from './failures';
import { type Answer, decodeBody, jsonOrText, looksLikeWebPage, parseJson } from './readAnswer';

export interface Expected {
  /** A field of the answer that has to say "OK" or 200: nothing else proves a yes. */
  okKey?: string;
  /** Nothing in a yes is ever read: an empty answer is one, and so is a record that says nothing in words. */
  mayBeEmpty?: boolean;
}

type Verdict =
  /** Proven by a status, a reference, a new balance, or a bare "OK". */
  | 'yes'
  | 'no'
  /** A sentence, or a record, that may mean anything: "Paiement effectué", or that all is closed. */
  | 'said'
  /** None of the back end's own, or nothing that makes sense. */
  | 'nothing';

interface Judgement {
  verdict: Verdict;
  /** All that has come, as one record, or as a text. */
  answer: DataMap | string;
  /** The reason of a refusal; else the back end's first words. */
  words?: string;
}

/** In a success, a text may also hold a code for the customer. */
const BEGINS_WITH_REFUSAL =
  /^(CODE:|IDENTICAL_TRANSACTION|INVALID_PIN|MUST_CHANGE_PIN|USER_BLOCKED|99033;|KO$)/;
const STATUS_KEYS = ['responseStatus', 'statusCode', 'status'];
const REFERENCE_KEYS = ['txnid', 'txnId', 'transactionId', 'trid'];
const BALANCE_KEYS = ['newbalance', 'newBalance'];
const WORD_KEYS = ['message', 'title', 'detail', 'reason'];
/** "INSUFFICIENT_BALANCE". A code for the customer has digits, or is none in capitals. */
const NAME_OF_ERROR = /^(?!SUCCES|OK$)[A-Z]+(_[A-Z]+)*$/;

/**
 * What an answer says about a payment or a new PIN: a yes is given, a no is thrown as a `Refusal`. Only the back end's
 * own words are either; after anything else it may have been done, and that counts as `NoAnswer`.
 */
export function readVerdict(answer: Answer, expected: Expected): DataMap | string {
  const text = decodeBody(answer).trim();
  const value = looksLikeWebPage(text) ? null : jsonOrText(text);
  if (answer.status !== 200) {
    const saysNo = answer.status < 300 ? BEGINS_WITH_REFUSAL : OWN_NO;
    const refusal = unpack(value).words.find((each) => saysNo.test(each));
    if (refusal) throw new Refusal(refusal, fieldsOf(value).status || answer.status);
    // Whatever a gateway says is not for customers.
    throw new NoAnswer(`Neither a yes nor a no, with status ${answer.status}`);
  }
  const { verdict, answer: found, words } = judge(value, expected);
  if (verdict === 'yes') return found;
  if (verdict === 'no') throw new Refusal(words, fieldsOf(found).status || 200);
  throw new NoAnswer('Neither a yes nor a no', verdict === 'said' ? found : undefined);
}

/** What an answer with status 200 says about what was asked. All that depends on a yes is decided here. */
export function judge(value: unknown, { okKey, mayBeEmpty = false }: Expected = {}): Judgement {
  const { records, words, own } = unpack(value);
  const find = (...keys: string[]) => records.flatMap((record) => valuesOf(record, keys));
  const answer = records.length ? Object.assign({}, ...records) : (words[0] ?? '');
  const verdicts = okKey ? find(okKey) : [];
  const refusal = words.find((each) => BEGINS_WITH_REFUSAL.test(each));
  if (refusal || find(...STATUS_KEYS).includes('KO') || verdicts.some(isNo)) {
    return { verdict: 'no', answer, words: refusal ?? words[0] };
  }
  if (isEmpty(value)) return { verdict: mayBeEmpty && !okKey ? 'yes' : 'nothing', answer };
  if (!answer || saysFailure(find)) return { verdict: 'nothing', answer };

  const isSilent = words.length + find(...WORD_KEYS).length === 0;
  const isProven = okKey
    ? verdicts.length > 0
    : [...valuesOf(own, STATUS_KEYS), ...find(...REFERENCE_KEYS, ...BALANCE_KEYS)].length > 0 ||
      [...words, ...find('code')].some(isOk) ||
      (mayBeEmpty && isSilent);
  const isClean = !namesError(find) && [...find(...STATUS_KEYS), ...verdicts].every(isOk);
  return { verdict: isProven && isClean ? 'yes' : 'said', answer, words: words[0] };
}

/**
 * Some services pack their own answer into the `body` of another, as a record, as its JSON, or in words. Then the outer
 * one only says that it has been delivered.
 */
function unpack(value: unknown) {
  const { body } = fieldsOf(value);
  const packed = typeof body === 'string' ? (parseJson(body) ?? body) : body;
  const records = [value, packed].filter(isRecord);
  return {
    records,
    words: [value, ...records.map(({ message }) => message), packed].filter(isText),
    own: fieldsOf(isEmpty(packed ?? '') ? value : packed),
  };
}

/** Gives whatever stands under these names. */
type Find = (...keys: string[]) => readonly unknown[];

function valuesOf(record: Fields, keys: readonly string[]): unknown[] {
  return keys.map((key) => record[key]).filter((each) => (each ?? '') !== '');
}

function isEmpty(value: unknown): boolean {
  return value === '' || (isRecord(value) && valuesOf(value, Object.keys(value)).length === 0);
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

/** As the back end writes that all went well: "OK", "SUCCESS", "Succes", 200. */
function isOk(value: unknown): boolean {
  return /^(ok|succ[eè]ss?)$/i.test(String(value)) || isWithin(value, 200);
}

/** Any other word, but for a lost gateway's, and for "PENDING": that may still become a yes. */
function isNo(verdict: unknown): boolean {
  return !isOk(verdict) && !isWithin(verdict, 500) && verdict !== 'PENDING';
}

function isWithin(status: unknown, hundred: number): boolean {
  return Number(status) >= hundred && Number(status) < hundred + 100;
}
