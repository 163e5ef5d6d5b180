import { signal } from '@preact/signals';
import { expect, test, vi } from 'vitest';
import type { Navigator } from '../core/navigation/Navigator';
import { isPaymentUnderWay } from '../core/paymentUnderWay';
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
