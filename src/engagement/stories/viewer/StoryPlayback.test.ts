import { expect, it, vi } from 'vitest';
import { StoryPlayback } from './StoryPlayback';

function open() {
  const onEnd = vi.fn();
  const playback = new StoryPlayback(() => 3, onEnd);
  playback.setInSight(true);
  const position = () => playback.shown.value.position;
  return { playback, onEnd, position };
}

it('goes through its slides, back again, and starts anew once it has ended', () => {
  const { playback, onEnd, position } = open();
  playback.previous();
  expect(playback.shown.value).toEqual({ position: 0, start: 1 });
  playback.next();
  playback.next();
  playback.previous();
  expect(position()).toBe(1);
  playback.next();
  playback.next();
  expect([onEnd.mock.calls.length, position()]).toEqual([1, 2]);
  playback.setInSight(false);
  playback.setInSight(true);
  expect(position()).toBe(0);
});

it('moves only while there is something to see and nothing holds it', async () => {
  const { playback } = open();
  expect(playback.isMoving.value).toBe(false);
  await playback.whileHeld(async () => {
    playback.media.value = 'ready';
    expect(playback.isMoving.value).toBe(false);
  });
  expect(playback.isMoving.value).toBe(true);
  await expect(playback.whileHeld(() => Promise.reject(new Error('Share sheet closed')))).rejects.toThrow();
  expect(playback.isMoving.value).toBe(true);
  playback.setInSight(false);
  expect(playback.isMoving.value).toBe(false);
  playback.next();
  playback.setInSight(true);
  expect(playback.isMoving.value).toBe(false);
});
