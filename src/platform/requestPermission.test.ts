import { afterEach, expect, test, vi } from 'vitest';
import { requestPermission } from './requestPermission';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['granted before', ['granted'], undefined, 'granted', 0],
  ['refused for good before', ['denied'], undefined, 'blocked', 0],
  ['asked and allowed', ['prompt'], true, 'granted', 1],
  ['asked and put off', ['prompt', 'prompt'], false, 'denied', 1],
  ['asked and refused for good', ['prompt', 'denied'], false, 'blocked', 1],
  ['a browser that cannot tell', [], true, 'granted', 1],
])('%s', async (_name, states, allows, status, questions) => {
  const stop = vi.fn();
  const getUserMedia = vi.fn(async () => {
    if (!allows) throw new Error('NotAllowedError');
    return { getTracks: () => [{ stop }] };
  });
  const query = vi.fn(async () => {
    const state = states.shift();
    if (!state) throw new TypeError('unknown name');
    return { state };
  });
  vi.stubGlobal('navigator', { permissions: { query }, mediaDevices: { getUserMedia } });

  expect(await requestPermission('camera')).toBe(status);
  expect(getUserMedia).toHaveBeenCalledTimes(questions);
  expect(stop, 'the camera is not left on').toHaveBeenCalledTimes(allows ? 1 : 0);
});
