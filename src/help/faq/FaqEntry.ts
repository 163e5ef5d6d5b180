import { type Fields, textOf } from '../../core/values/fieldReaders';

export interface FaqEntry {
  id: string;
  question: string;
  /** A formatted text, or a picture; nothing for a topic, which has questions of its own. */
  answer?: string;
  isPicture: boolean;
}

export function readFaqEntry({ id, question, response, responseType }: Fields): FaqEntry | undefined {
  const key = textOf(id);
  if (!key) return undefined;
  const hasAnswer = textOf(response) ?? textOf(responseType);
  return {
    id: key,
    question: textOf(question) ?? '',
    answer: hasAnswer && (textOf(response) ?? ''),
    isPicture: responseType === 'IMAGE',
  };
}
