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

test('an agent’s withdrawal is asked about once a visit, also where the last visit’s question still waits', async () => {
  const entries = signal([{ id: HOME }, { id: 2 }]);
  const questions = new HomeQuestions({ entries } as unknown as Navigator, HOME);
  const pad = lateAnswer<undefined>();
  const prompt = vi.fn(() => pad.answer);
  const visit = () => questions.ask(() => prompt(), 'MP1');
  visit();
  entries.value = [{ id: HOME }];
  await vi.waitFor(() => expect(prompt).toHaveBeenCalledOnce());
  visit();
  pad.send(undefined);
  await pad.answer;
  await new Promise((resolve) => setTimeout(resolve));
  expect(prompt).toHaveBeenCalledOnce();
  visit();
  expect(prompt).toHaveBeenCalledTimes(2);
  questions.dispose();
});
