import type { DataMap } from '../core/StoreData';
import { isRecord } from '../core/values/fieldReaders';
import { NoAnswer, OWN_NO, Refusal } from './failures';
import { type Answer, decodeBody, isWebPage, parseJson } from './readAnswer';

export interface Expected {
  /** A field of the answer that has to say "OK" or 200. */
  okKey?: string;
  /** The back end may say yes in a plain text. */
  takesText?: boolean;
}

/** In a success, a text may also hold a code for the customer. */
const BEGINS_WITH_REFUSAL = /^(CODE:|99033;)/;
const STATUS_KEYS = ['responseStatus', 'statusCode', 'status'];

/**
 * What an answer says about money that was to move: a yes is given, a no is thrown as a `Refusal`. Only the back end's
 * own words are either; after anything else the money may have gone, and it counts as `NoAnswer`.
 */
export function readMoneyAnswer(answer: Answer, { okKey, takesText }: Expected): DataMap | string {
  const isSuccess = answer.status === 200;
  const body = decodeBody(answer).trim();
  const value = parseJson(body);
  const records = recordsIn(value);
  const text = value === undefined && !isWebPage(body) ? body : value;
  const words = (records.length ? records.map(({ message }) => message) : [text]).filter(isText);
  const found = (key: string) => records.map((record) => record[key]).filter((each) => (each ?? '') !== '');
  const statuses = STATUS_KEYS.flatMap(found);
  const verdicts = okKey ? found(okKey) : [];

  const refusal = words.find((each) => (isSuccess ? BEGINS_WITH_REFUSAL : OWN_NO).test(each));
  const saysNo = statuses.includes('KO') || verdicts.some((each) => !isOk(each) && !isWithin(each, 500));
  if (refusal || (isSuccess && saysNo)) {
    throw new Refusal(refusal ?? words[0], found('status')[0] ?? answer.status);
  }
  // As gateways write it that answer with status 200 whatever happens.
  const hasFailed = found('error').some(Boolean) || found('success').some((each) => String(each) === 'false');
  const saysYes = records.length > 0 && !hasFailed && statuses.every(isOk) && verdicts.every(isOk);
  if (isSuccess && saysYes && (!okKey || verdicts.length)) return Object.assign({}, ...records);
  if (isSuccess && takesText && isText(text)) return text;
  // Whatever a gateway says is not for customers.
  throw new NoAnswer(
    `Neither a yes nor a no, with status ${answer.status}`,
    isSuccess && records.length && !hasFailed ? words[0] : undefined,
  );
}

/** Some services pack their own answer into the `body` of another, as a record or as its JSON. */
function recordsIn(value: unknown): DataMap[] {
  if (!isRecord(value)) return [];
  const packed = typeof value.body === 'string' ? parseJson(value.body) : value.body;
  return isRecord(packed) ? [value, packed] : [value];
}

function isText(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}

function isOk(value: unknown): boolean {
  return /^ok$/i.test(String(value)) || isWithin(value, 200);
}

function isWithin(status: unknown, hundred: number): boolean {
  return Number(status) >= hundred && Number(status) < hundred + 100;
}
