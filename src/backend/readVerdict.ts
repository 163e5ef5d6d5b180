import type { DataMap } from '../core/StoreData';
import { type Fields, fieldsOf, isRecord, textOf } from '../core/values/fieldReaders';
import { beginsWithNo, isBackEndLost, NoAnswer, OWN_NO, Refusal } from './failures';
import { type Answer, decodeBody, jsonOrText, looksLikeWebPage, parseJson } from './readAnswer';
import { readRefusal } from './readRefusal';

export interface Expected {
  /** A field of the answer that has to say "OK" or 200: nothing else proves a yes. */
  okKey?: 'responseStatus' | 'status';
  /** Nothing in a yes is ever read: an empty answer is one, and so is a record that says nothing in words. */
  mayBeEmpty?: boolean;
  /** The customer reads the back end's own words: a sentence is a yes, too. */
  mayBeSentence?: boolean;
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

/** As the back end writes that all went well: "OK", "SUCCESS", "Succes". */
const OK = /^(ok|succ[eè]ss?)$/i;
const STATUS_KEYS = ['responseStatus', 'statusCode', 'status'];
const REFERENCE_KEYS = ['txnid', 'txnId', 'transactionId', 'trid'];
const BALANCE_KEYS = ['newbalance', 'newBalance'];
const WORD_KEYS = ['message', 'title', 'detail', 'reason'];
/** "INSUFFICIENT_BALANCE", or "FAILED". */
const NAME_OF_ERROR = /^(?!(.+_)?(SUCCES|OK$))[A-Z]+(_[A-Z]+)*$/;

/**
 * What an answer says about a payment or a new PIN: a yes is given, a no is thrown as a `Refusal`. Only the back end's
 * own words are either; after anything else it may have been done, and that counts as `NoAnswer`.
 */
export function readVerdict(answer: Answer, expected: Expected): DataMap | string {
  const text = decodeBody(answer).trim();
  const value = looksLikeWebPage(text) ? null : jsonOrText(text);
  if (answer.status !== 200) throw failureIn(value, answer.status);
  const { verdict, answer: found, words } = judge(value, expected);
  if (verdict === 'yes') return found;
  // Without a reason, its page has the words.
  if (verdict === 'no') throw new Refusal(words ?? '', fieldsOf(found).status || 200);
  throw new NoAnswer('Neither a yes nor a no', verdict === 'said' ? found : undefined);
}

/** A status alone is no proof that nothing has been done. */
function failureIn(value: unknown, status: number): Refusal | NoAnswer {
  const saysNo = status < 300 ? beginsWithNo : (text: string) => OWN_NO.test(text);
  const refusal = unpack(value).words.find(saysNo);
  if (refusal) return new Refusal(refusal, fieldsOf(value).status || status);
  // Whatever a gateway that has lost the back end says is not for customers.
  const said = isBackEndLost(status) ? undefined : readRefusal(textOf(fieldsOf(value).message) ?? '').words;
  return new NoAnswer(`Neither a yes nor a no, with status ${status}`, said);
}

/** What an answer with status 200 says about what was asked. All that depends on a yes is decided here. */
export function judge(value: unknown, { okKey, mayBeEmpty, mayBeSentence }: Expected = {}): Judgement {
  const { records, words, own } = unpack(value);
  const find = (...keys: string[]) => records.flatMap((record) => valuesOf(record, keys));
  const answer = records.length ? Object.assign({}, ...records) : (words[0] ?? '');
  const refusal = words.find((each) => each === 'KO' || beginsWithNo(each));
  if (refusal || find(...STATUS_KEYS).includes('KO')) {
    return { verdict: 'no', answer, words: refusal ?? words[0] };
  }
  if (isEmpty(value)) return { verdict: mayBeEmpty && !okKey ? 'yes' : 'nothing', answer };
  if (!answer || saysFailure(find)) return { verdict: 'nothing', answer };

  const statuses = valuesOf(own, STATUS_KEYS);
  const isSilent = words.length + find(...WORD_KEYS).length === 0;
  const isProven = okKey
    ? find(okKey).length > 0
    : find(...REFERENCE_KEYS, ...BALANCE_KEYS).length > 0 ||
      [...words, ...find('code'), ...statuses].some((each) => OK.test(String(each))) ||
      (mayBeSentence && words.some((each) => readRefusal(each).words)) ||
      // A mere 200 beside a sentence only repeats that an answer has come.
      (isSilent && (mayBeEmpty || statuses.length > 0));
  const isClean = !namesError(find) && find(...STATUS_KEYS).every(isOk);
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

/** Payments that have failed may have a reference, too. Beside one, a single word may name anything, such as "PREMIUM". */
function namesError(find: Find): boolean {
  const hasReference = find(...REFERENCE_KEYS).length > 0;
  const isError = (code: string) => NAME_OF_ERROR.test(code) && (code.includes('_') || !hasReference);
  return (
    find('errorCode').some((code) => Number(code) !== 0 && !isOk(code)) ||
    find('code').map(String).some(isError)
  );
}

function isText(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}

function isOk(status: unknown): boolean {
  return OK.test(String(status)) || /^2\d\d$/.test(String(status));
}
