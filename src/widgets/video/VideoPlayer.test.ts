// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { playStream } from './playStream';
import { VideoPlayer } from './VideoPlayer';

vi.mock('./playStream', () => ({ isStream: () => true, playStream: vi.fn() }));

it('loads no stream for a customer who had gone on before the player was there', async () => {
  const loader = { startLoad: vi.fn(), stopLoad: vi.fn() };
  vi.mocked(playStream).mockResolvedValue(loader);
  const player = new VideoPlayer({ url: '/live.m3u8', isLive: true });
  player.rest();
  await vi.waitFor(() => expect(loader.stopLoad).toHaveBeenCalled());
  player.wake();
  expect(loader.startLoad).toHaveBeenCalled();
  player.dispose();
});
