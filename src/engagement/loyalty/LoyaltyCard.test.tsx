// @vitest-environment happy-dom
import { signal } from '@preact/signals';
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { readConfigsFrom } from '../../backend/configValue';
import { catalogueWith } from '../../testing/catalogueWith';
import { LoyaltyCard } from './LoyaltyCard';
import { LoyaltyStore } from './LoyaltyStore';

test('the card keeps its place until it is known that the operator wants none, but not for ever', async () => {
  await catalogueWith({});
  vi.useFakeTimers();
  const isWanted = signal<boolean | undefined>(undefined);
  readConfigsFrom({
    valueOf: () => isWanted.value as never,
    knows: () => isWanted.value !== undefined,
  });
  const draw = async () => {
    const place = document.createElement('div');
    await act(() => render(<LoyaltyCard />, place));
    return place;
  };

  const answered = await draw();
  const forgotten = await draw();
  expect(answered.childElementCount).toBe(1);
  await act(() => void vi.advanceTimersByTime(5000));
  expect(forgotten.childElementCount).toBe(0);

  const place = await draw();
  await act(() => {
    isWanted.value = false;
  });
  expect(place.childElementCount).toBe(0);
});

test('a refusal is not told as a line without points', async () => {
  const pointsAfter = async (answer: unknown) => {
    const { points } = new LoyaltyStore({ getJson: () => Promise.resolve(answer) } as never);
    await points.load();
    return points.value;
  };
  expect(await pointsAfter({ pointTelco: null })).toBeNull();
  expect(await pointsAfter({ status: '400', message: 'Closed' })).toBeUndefined();
});
