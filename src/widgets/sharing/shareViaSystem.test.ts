import { afterEach, expect, test, vi } from 'vitest';
import { showMessageSheet } from '../sheets/showMessageSheet';
import { showToast } from '../toasts/showToast';
import { shareViaSystem } from './shareViaSystem';

vi.mock('../sheets/showMessageSheet');
vi.mock('../toasts/showToast');

afterEach(() => void vi.unstubAllGlobals());

const failing = (name: string) => async () => {
  throw new DOMException('', name);
};

test.each<[string, Partial<Navigator>, { copied: number; shown: number }]>([
  ['shares', { share: async () => {} }, { copied: 0, shown: 0 }],
  ['is left by its customer', { share: failing('AbortError') }, { copied: 0, shown: 0 }],
  ['is open already', { share: failing('InvalidStateError') }, { copied: 0, shown: 0 }],
  ['refuses', { share: failing('NotAllowedError') }, { copied: 1, shown: 0 }],
  ['neither shares nor copies', { canShare: () => false, clipboard: undefined }, { copied: 0, shown: 1 }],
])('a text is shared by a phone that %s', async (_case, phone, { copied, shown }) => {
  vi.clearAllMocks();
  const clipboard = { writeText: async () => {} } as unknown as Clipboard;
  vi.stubGlobal('navigator', { canShare: () => true, clipboard, ...phone });
  await shareViaSystem('Regardez');
  expect(showToast).toHaveBeenCalledTimes(copied);
  expect(showMessageSheet).toHaveBeenCalledTimes(shown);
});
