import { type Fields, fieldsOf, isRecord, textOf, textsOf } from '../../core/values/fieldReaders';

interface BotAnswer {
  texts: readonly string[];
  quickReplies: readonly string[];
}

/** Stands for what a bubble can't show, such as a picture. */
const NOT_SHOWN = '...';

/** What the assistant says, one text a bubble; the last one is the question that quick replies belong to. */
export function readBotAnswer(answer: unknown): BotAnswer {
  const { data } = fieldsOf(answer);
  const elements = Array.isArray(data) ? data.filter(isRecord) : [];
  const question = elements.find(({ type }) => type === 'quickReplies');
  const texts = elements.filter(({ type }) => type !== 'quickReplies').map(textOfElement);
  if (question) texts.push(textOf(question.title) ?? '');
  return { texts, quickReplies: textsOf(question?.data) };
}

function textOfElement({ type, data }: Fields): string {
  return type === 'text' ? textsOf(data).join('\n') : NOT_SHOWN;
}
