// @vitest-environment happy-dom
import { signal } from '@preact/signals';
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { StackEntry } from '../../core/navigation/PageStack';
import { EntryContext } from '../stack/EntryContext';
import { SlowNetworkNote } from './SlowNetworkNote';

test('nobody reads that the network is slow for having typed a PIN slowly', async () => {
  const page = { id: 1 } as StackEntry;
  const entries = signal([page, { id: 2 }]);
  container.bind(Navigator, () => ({ entries }) as unknown as Navigator);
  vi.useFakeTimers();
  const after = (milliseconds: number) =>
    act(async () => void (await vi.advanceTimersByTimeAsync(milliseconds))).then(
      () => document.body.textContent,
    );
  act(() =>
    render(
      <EntryContext.Provider value={page}>
        <SlowNetworkNote />
      </EntryContext.Provider>,
      document.body,
    ),
  );
  expect(await after(20_000)).toBe('');
  act(() => {
    entries.value = [page];
  });
  expect(await after(7000)).toBe('');
  expect(await after(1000)).toBe('SLOW_NETWORK');
  vi.useRealTimers();
});
