import { expect, test } from 'vitest';
import { readBotAnswer } from './readBotAnswer';

test.each([
  ['two lines', [{ type: 'text', data: ['a', 'b'] }], ['a\nb'], []],
  ['a picture and a card', [{ type: 'image', data: 'x' }, { type: 'card' }], ['...', '...'], []],
  ['a question', [{ type: 'quickReplies', title: 'Which?', data: ['1', 2] }], ['Which?'], ['1', '2']],
  ['a question without words', [{ type: 'quickReplies', data: ['Yes'] }], [''], ['Yes']],
  ['odd elements', [null, 'x', { type: 'text', data: 7 }], [''], []],
  ['no list', 'Wi-Fi', [], []],
])('%s', (_name, data, texts, quickReplies) => {
  expect(readBotAnswer({ data })).toEqual({ texts, quickReplies });
});
