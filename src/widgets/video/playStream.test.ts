import { afterEach, expect, it, vi } from 'vitest';
import { playStream } from './playStream';

const { hls } = vi.hoisted(() => ({
  hls: {
    media: {},
    levels: [1],
    on: vi.fn(),
    loadSource: vi.fn(),
    attachMedia: vi.fn(),
    startLoad: vi.fn(),
    stopLoad: vi.fn(),
  },
}));
vi.mock('hls.js', () => {
  const statics = { Events: { ERROR: 'error' }, ErrorTypes: { NETWORK_ERROR: 'network' } };
  return {
    default: Object.assign(function Hls() {
      return hls;
    }, statics),
  };
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('tries again without a network, but fetches nothing for a customer who has gone on', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('MediaSource', class {});
  const options = { headers: {}, signal: new AbortController().signal, onBroken: vi.fn() };
  const loader = await playStream({ currentTime: 5 } as HTMLVideoElement, 'live.m3u8', options);
  const loseNetwork = async () => {
    hls.on.mock.lastCall![1]('error', { fatal: true, type: 'network', details: 'offline' });
    await vi.advanceTimersByTimeAsync(5000);
  };
  await loseNetwork();
  expect(hls.startLoad).toHaveBeenCalledTimes(1);
  loader?.stopLoad();
  await loseNetwork();
  expect(hls.startLoad).toHaveBeenCalledTimes(1);
  loader?.startLoad();
  expect(hls.startLoad).toHaveBeenCalledTimes(2);
  expect(options.onBroken).not.toHaveBeenCalled();
});
