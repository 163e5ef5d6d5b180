import { signal } from '@preact/signals';
import { expect, test, vi } from 'vitest';
import type { Navigator } from '../core/navigation/Navigator';
import { lateAnswer } from '../testing/lateAnswer';
import { HomeQuestions } from './HomeQuestions';

const HOME = 1;

test('a question that takes long to find holds up no other, and waits until the customer is at home again', async () => {
  const entries = signal([{ id: HOME }]);
  const questions = new HomeQuestions({ entries } as unknown as Navigator, HOME);
  const asked: string[] = [];
  const card = lateAnswer<() => Promise<unknown>>();
  void questions.prepare(() => card.answer);
  void questions.prepare(async () => undefined);
  questions.ask(async () => asked.push('withdrawal'));
  await vi.waitFor(() => expect(asked).toEqual(['withdrawal']));

  entries.value = [{ id: HOME }, { id: 2 }];
  card.send(async () => asked.push('card'));
  await card.answer;
  questions.ask(async () => asked.push('message'));
  expect(asked).toEqual(['withdrawal']);
  entries.value = [{ id: HOME }];
  await vi.waitFor(() => expect(asked).toEqual(['withdrawal', 'card', 'message']));
  questions.dispose();
});
