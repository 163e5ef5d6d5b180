// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { expect, it, vi } from 'vitest';
import { SlideShow } from './SlideShow';

it('moves on by itself, but neither from beneath the focus nor beneath another page', () => {
  vi.useFakeTimers();
  const banner = (name: string) => <button type="button">{name}</button>;
  act(() => render(<SlideShow slides={['one', 'two', 'three'].map(banner)} />, document.body));
  const seen = () => document.querySelector('div:not([inert]) > button')?.textContent;
  const wait = () => act(() => void vi.advanceTimersByTime(4000));
  wait();
  expect(seen()).toBe('two');
  const button = document.querySelectorAll('button')[1]!;
  act(() => button.focus());
  wait();
  expect(seen()).toBe('two');
  act(() => button.blur());
  document.body.hidden = true;
  wait();
  expect(seen()).toBe('two');
  document.body.hidden = false;
  wait();
  expect(seen()).toBe('three');
});
