import { expect, it, test, vi } from 'vitest';
import { Recording } from './Recording';
import { remainingTime } from './remainingTime';

test.each([
  [42, '42s'],
  [59.9, '59s'],
  [65, '1:05'],
  [-0.4, '0s'],
])('%s seconds are left as "%s"', (seconds, text) => {
  expect(remainingTime(seconds)).toBe(text);
});

class FakeAudio {
  duration = Number.NaN;
  currentTime = 0;
  paused = true;
  ondurationchange = () => {};
  onerror = () => {};
  play = vi.fn(async () => {});
}

function load(source = 'blob:1') {
  const audio = new FakeAudio();
  const make = vi.fn(function Audio(_address: string) {
    return audio;
  });
  vi.stubGlobal('Audio', make);
  return { audio, recording: new Recording(source), address: make.mock.lastCall?.[0] };
}

test.each([
  ['asset://sounds/beep.mp3', '/sounds/beep.mp3'],
  ['https://a.example/beep.mp3', 'https://a.example/beep.mp3'],
])('%s plays from %s', (source, address) => {
  expect(load(source).address).toBe(address);
});

it('learns the length of what was recorded a moment ago', () => {
  const { audio, recording } = load();
  audio.duration = Number.POSITIVE_INFINITY;
  audio.ondurationchange();
  expect(recording.duration.value).toBeUndefined();
  expect(audio.currentTime).toBeGreaterThan(1e9);
  audio.duration = 75;
  audio.ondurationchange();
  expect([recording.duration.value, audio.currentTime]).toEqual([75, 0]);
});

it('can still be played after a pause that came before the first sound', async () => {
  const { audio, recording } = load();
  audio.duration = 75;
  audio.ondurationchange();
  audio.play.mockRejectedValueOnce(new DOMException('Interrupted by a pause', 'AbortError'));
  recording.play();
  await Promise.resolve();
  expect(recording.duration.value).toBe(75);
});

it('does not load for ever when there is nothing to play', async () => {
  const { audio, recording } = load();
  audio.onerror();
  expect(recording.duration.value).toBeNull();
});
