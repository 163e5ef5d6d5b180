import { fieldsOf, isRecord, numberOf } from '../core/values/fieldReaders';
import { Breakdown, beginsWithNo, isBackEndLost, NoAnswer, OWN_NO, Refusal } from './failures';

export interface DownloadedFile {
  data: Uint8Array;
  contentType: string | null;
}

export interface Answer extends DownloadedFile {
  status: number;
}

const TEXT_OR_NUMBER = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*/g;

/**
 * A yes that is no JSON is given as its text. A failure that came packed into a success is thrown like any other: else
 * it would be taken for a price list, or for "no such subscription".
 */
export function readJson(answer: Answer): unknown {
  const value = readJsonWithStatus(answer);
  const { status } = fieldsOf(value);
  if (typeof status === 'number' && status >= 400) throw refusal(status, decodeBody(answer));
  return value;
}

/** For whoever reads the `status` in the answer itself. */
export function readJsonWithStatus(answer: Answer): unknown {
  const text = decodeBody(answer);
  if (answer.status !== 200) throw refusal(answer.status, text);
  const value = jsonOrText(text);
  // The back end never sends web pages: this one comes from something in between, such as a Wi-Fi that wants a sign-in.
  if (value === text && looksLikeWebPage(text)) throw new NoAnswer('A web page came in its place');
  // Some of its services say no with status 200.
  if (beginsWithNo(wordsOf(value) ?? '')) throw refusal(400, text);
  return value;
}

export function readFile({ status, data, contentType }: Answer): DownloadedFile {
  if (status !== 200) throw new Refusal('Error while downloading', 500);
  if (contentType?.includes('text/html')) throw new NoAnswer('A web page came in its place');
  return { data, contentType };
}

export function readBase64(answer: Answer): Uint8Array {
  const text = decodeBody(answer);
  if (answer.status !== 200) throw refusal(answer.status, text);
  return Uint8Array.from(atob(text), (character) => character.charCodeAt(0));
}

function refusal(httpStatus: number, text: string): Refusal {
  const value = jsonOrText(text);
  const { status } = fieldsOf(value);
  const words = wordsOf(value);
  const isBroken = isBackEndLost(numberOf(status) ?? httpStatus) && !OWN_NO.test(words ?? '');
  return new (isBroken ? Breakdown : Refusal)(words, status ?? httpStatus);
}

/** What the back end says. A bare text is its own only in its own form: gateways write such texts, too. */
function wordsOf(value: unknown): string | undefined {
  const words = isRecord(value) ? value.message : value;
  if (typeof words !== 'string' || words.trim() === '') return undefined;
  return isRecord(value) || words.startsWith('CODE:') ? words : undefined;
}

export function jsonOrText(text: string): unknown {
  const value = parseJson(text);
  return value === undefined ? text : value;
}

export function looksLikeWebPage(text: string): boolean {
  return /^\s*</.test(text);
}

/** Numbers that are too long to be held exactly come as texts: they are ids, and a rounded one is somebody else's. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(/\d{16}/.test(text) ? text.replace(TEXT_OR_NUMBER, keepDigits) : text);
  } catch {
    // Nothing is lost: all callers know what a text without JSON means.
    return undefined;
  }
}

function keepDigits(token: string): string {
  return /^-?\d{16,}$/.test(token) && !Number.isSafeInteger(Number(token)) ? `"${token}"` : token;
}

/** Some of the operator's older systems write Western letters without saying so. */
export function decodeBody({ data, contentType }: Answer): string {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(data);
  } catch {
    const charset = /charset="?([^;"\s]+)/i.exec(contentType ?? '')?.[1];
    return new TextDecoder(charset ?? 'latin1').decode(data);
  }
}
