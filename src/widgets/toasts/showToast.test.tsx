// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test } from 'vitest';
import { showToast } from './showToast';

test('a toast may come while a page is being drawn, and a tap closes it once it could be read', async () => {
  function Page() {
    showToast('Hello');
    return <p>Page</p>;
  }
  render(<Page />, document.body);
  const toast = () => document.querySelector<HTMLElement>('[role=alert] span');
  await expect.poll(() => toast()?.textContent).toBe('Hello');
  expect(document.body.textContent).toContain('Page');
  toast()?.click();
  expect(toast()).not.toBeNull();
  const tapAgain = () => {
    toast()?.click();
    return toast();
  };
  await expect.poll(tapAgain, { timeout: 3000 }).toBeNull();
});
