// @vitest-environment happy-dom
import { signal } from '@preact/signals';
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, it } from 'vitest';
import { lateAnswer } from '../../../testing/lateAnswer';
import { QuantityStepper } from './QuantityStepper';

it('tells a new quantity once the change is done: nobody hears it beneath a wait card', async () => {
  const quantity = signal(1);
  const change = lateAnswer<void>();
  const addOne = () => {
    quantity.value = 2;
    return change.answer;
  };
  const Line = () => (
    <QuantityStepper name="T-shirt" quantity={quantity.value} onLess={() => {}} onMore={addOne} />
  );
  await act(() => render(<Line />, document.body));
  const told = () => document.querySelector('output')?.textContent;
  await act(() => document.querySelectorAll('button')[1]!.click());
  expect(told()).toBe('1');
  await act(async () => change.send());
  expect(told()).toBe('2');
});
