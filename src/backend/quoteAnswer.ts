import { translate } from '../core/translations/translate';

/** For words that may mean anything, such as "Paid" or "Closed": the customer reads whose they are. */
export function quoteAnswer(words: string): string {
  return translate('CORVANE_ANSWER', { params: { WORDS: words.replace(/[.\s]+$/, '') } });
}
