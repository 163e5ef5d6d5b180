import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { watchPicture } from './watchPicture';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('tells of a picture that stands still for long, and when it moves on', () => {
  const video = { paused: false, currentTime: 0 };
  const told: boolean[] = [];
  const play = (seconds: number, moves: boolean) => {
    for (let second = 0; second < seconds; second++) {
      if (moves) video.currentTime += 1;
      vi.advanceTimersByTime(1000);
    }
  };
  const stop = watchPicture(video, (isStuck) => told.push(isStuck));
  play(30, true);
  play(15, false);
  play(5, true);
  expect(told).toEqual([]);
  play(60, false);
  expect(told).toEqual([true]);
  play(1, true);
  expect(told).toEqual([true, false]);
  video.paused = true;
  play(60, false);
  stop();
  video.paused = false;
  play(60, false);
  expect(told).toEqual([true, false]);
});
