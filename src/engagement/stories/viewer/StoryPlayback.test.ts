import { expect, it, vi } from 'vitest';
import type { StoryItem } from '../StoryItem';
import { StoryPlayback } from './StoryPlayback';
import { secondsOf } from './secondsOf';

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

it.each<[string, Partial<StoryItem>, number | undefined, number]>([
  ['a film until it ends', { kind: 'VIDEO' }, 12, 12],
  ['a long film, or one of unknown length, for a minute', { kind: 'VIDEO' }, 0, 60],
  ['a sound for the time that it is given', { kind: 'AUDIO', seconds: 9 }, 30, 9],
  ['words for three seconds, whatever is said', { kind: 'TEXT', seconds: 9 }, undefined, 3],
])('shows %s', (_what, slide, length, seconds) => {
  expect(secondsOf(slide as StoryItem, length)).toBe(seconds);
});
