// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest';
import { restartApp } from './restartApp';

afterEach(() => vi.unstubAllGlobals());

it('asks again when a step back has called it off', () => {
  const reload = vi.fn();
  vi.stubGlobal('location', { reload });
  restartApp();
  expect(reload).toHaveBeenCalledTimes(1);
  window.dispatchEvent(new PopStateEvent('popstate'));
  expect(reload).toHaveBeenCalledTimes(2);
});
