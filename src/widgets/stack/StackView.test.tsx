// @vitest-environment happy-dom
import { render } from 'preact';
import { useEffect } from 'preact/hooks';
import { expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { AppModule, type RouteEntry } from '../../core/navigation/AppModule';
import { Navigator } from '../../core/navigation/Navigator';
import type { PageComponent } from '../../core/navigation/route';
import { StackView } from './StackView';

test('a page whose code is late begins when the customer is back there, and only once', async () => {
  const begin = vi.fn();
  let bringCode = (_Page: PageComponent) => {};
  const code = new Promise<PageComponent>((resolve) => {
    bringCode = resolve;
  });
  const row = (path: string, load: () => Promise<PageComponent>): [string, RouteEntry] => [
    path,
    { path, page: { load }, guards: [] },
  ];
  const pages = [row('/late', () => code), row('/next', async () => () => <h1>Next</h1>)];
  const navigator = new Navigator(new AppModule(new Map(pages)));
  container.bind(Navigator, () => navigator);
  render(<StackView />, document.body);
  const sees = (text: string) =>
    vi.waitFor(() => expect(document.querySelector('[data-page]:not([hidden])')?.textContent).toBe(text));

  void navigator.openRoute('/late');
  void navigator.openRoute('/next');
  await sees('Next');
  bringCode(() => {
    useEffect(begin, []);
    return <h1>Late</h1>;
  });
  // Drawn after the late code has come.
  void navigator.openRoute('/next', { query: 'again' });
  await vi.waitFor(() => expect(document.querySelectorAll('h1')).toHaveLength(2));
  expect(begin).not.toHaveBeenCalled();

  navigator.goBack();
  navigator.goBack();
  await sees('Late');
  void navigator.openRoute('/next');
  await sees('Next');
  navigator.goBack();
  await sees('Late');
  await vi.waitFor(() => expect(begin).toHaveBeenCalledOnce());
});
