import { signal } from '@preact/signals';
import { expect, test, vi } from 'vitest';
import type { Navigator } from '../core/navigation/Navigator';
import { isPaymentSent, isPaymentUnderWay } from '../core/paymentUnderWay';
import { lateAnswer } from '../testing/lateAnswer';
import { askOnce } from './openQuestions';
import { whenFree } from './whenFree';

test('a last look that opens as a wait card closes gives way to what was asked for meanwhile', async () => {
  const isHeld = signal(true);
  const lastLook = { close: vi.fn(() => (isPaymentUnderWay.value = false)) };
  const navigator = {
    entries: signal([{ kind: 'layer', handle: lastLook }]),
    get isHeld() {
      return isHeld.value;
    },
  };
  const free = whenFree(navigator as unknown as Navigator).then(() => isPaymentUnderWay.value);
  isHeld.value = false;
  queueMicrotask(() => (isPaymentUnderWay.value = true));
  expect(await free).toBe(false);
  expect(lastLook.close).toHaveBeenCalledOnce();
});

test('while an agent waits the PIN pad stays whatever is asked for; only the receipt gives way', async () => {
  const end = lateAnswer<void>();
  const layer = { close: vi.fn(() => end.send()) };
  const entries = signal([{ kind: 'layer', handle: layer }]);
  const navigator = { entries, isHeld: false } as unknown as Navigator;
  const asked = askOnce('/trx/1', async () => {
    isPaymentUnderWay.value = true;
    await end.answer;
    isPaymentUnderWay.value = false;
  });
  const opened = vi.fn();
  void whenFree(navigator).then(opened);
  await new Promise((resolve) => setTimeout(resolve));
  expect([layer.close, opened].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
  isPaymentSent.value = true;
  void whenFree(navigator);
  expect(layer.close).toHaveBeenCalledOnce();
  await asked;
  await vi.waitFor(() => expect(opened).toHaveBeenCalledOnce());
  isPaymentSent.value = false;
});
