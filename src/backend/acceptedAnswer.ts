import { type Fields, fieldsOf, textOf } from '../core/values/fieldReaders';
import { ApiError, isOpenEnd, isRefusal } from './ApiError';
import { missingAnswer } from './missingAnswer';
import { quoteAnswer } from './quoteAnswer';
import { type Expected, judge } from './readVerdict';
import { unlessRefused } from './unlessRefused';

/**
 * Some services also say no in answers that have succeeded: the reason is thrown, like that of any other refusal. After
 * an answer that proves nothing, nobody knows whether it was done: its words are thrown as an open end, and a list tells.
 */
export function acceptedAnswer(answer: unknown, expected: Expected = { okKey: 'responseStatus' }): Fields {
  unlessRefused(answer);
  const judged = judge(answer ?? '', expected);
  if (judged.verdict === 'yes') return fieldsOf(judged.answer);
  const words = textOf(judged.words);
  if (judged.verdict === 'no') throw new ApiError(words ?? '', 200);
  throw words ? new ApiError(quoteAnswer(words), 200, undefined, true) : missingAnswer();
}

/** Such an answer says no to the very thing that was asked. After any other failure that may be right all the same. */
export function isPlainNo(error: unknown): boolean {
  return isRefusal(error) && error.status === 200;
}

/** The back end has answered, but its words may mean anything: the error's message quotes them. */
export function hasUnclearWords(error: unknown): error is ApiError {
  return isOpenEnd(error) && error.status === 200;
}
