import { afterEach, expect, test, vi } from 'vitest';
import { requestCameraPermission } from './requestCameraPermission';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['granted before', ['granted'], undefined, 'granted', 0],
  ['refused for good before', ['denied'], undefined, 'blocked', 0],
  ['asked and allowed', ['prompt'], 'yes', 'granted', 1],
  ['asked and put off', ['prompt', 'prompt'], 'NotAllowedError', 'denied', 1],
  ['asked and refused for good', ['prompt', 'denied'], 'NotAllowedError', 'blocked', 1],
  ['a browser that cannot tell', [], 'yes', 'granted', 1],
  ['a camera that is in use', ['prompt', 'prompt'], 'NotReadableError', 'granted', 1],
])('%s', async (_name, states, answer, status, questions) => {
  const stop = vi.fn();
  const getUserMedia = vi.fn(async () => {
    if (answer !== 'yes') throw Object.assign(new Error(), { name: answer });
    return { getTracks: () => [{ stop }] };
  });
  const query = vi.fn(async () => {
    const state = states.shift();
    if (!state) throw new TypeError('unknown name');
    return { state };
  });
  vi.stubGlobal('navigator', { permissions: { query }, mediaDevices: { getUserMedia } });

  expect(await requestCameraPermission()).toBe(status);
  expect(getUserMedia).toHaveBeenCalledTimes(questions);
  expect(stop, 'the camera is not left on').toHaveBeenCalledTimes(answer === 'yes' ? 1 : 0);
});
