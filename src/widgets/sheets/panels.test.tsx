// @vitest-environment happy-dom
import { signal } from '@preact/signals';
import { render } from 'preact';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { container } from '../../core/Container';
import { AppModule } from '../../core/navigation/AppModule';
import { Navigator } from '../../core/navigation/Navigator';
import { SettingsStore } from '../../core/SettingsStore';
import { showAppDialog } from '../dialogs/showAppDialog';
import { showChoiceDialog } from '../dialogs/showChoiceDialog';
import { StackView } from '../stack/StackView';
import { whileWaiting } from '../wait/showPleaseWait';
import { whileAsking } from '../wait/whileAsking';
import { showAppBottomSheet } from './showAppBottomSheet';
import { showMessageSheet } from './showMessageSheet';

const labels = { okLabel: 'ok', cancelLabel: 'quit' };
const settings = { allowAndroidBackBtn: true };
let navigator: Navigator;

beforeEach(() => {
  navigator = new Navigator(new AppModule());
  navigator.openLayer(() => <p>page</p>);
  container.bind(Navigator, () => navigator);
  container.bind(SettingsStore, () => ({ appSettings: settings }) as SettingsStore);
  document.body.innerHTML = '<div></div>';
  render(<StackView />, document.body.firstElementChild as Element);
});

const isOpen = () => navigator.entries.value.length > 1;
const find = (selector: string) =>
  vi.waitFor(() => {
    const found = [...document.querySelectorAll<HTMLElement>(`[role=dialog]${selector}`)];
    expect(found).not.toHaveLength(0);
    return found;
  });
const button = async (label: string) =>
  (await find(' button')).find((it) => it.textContent === label) as HTMLButtonElement;

const ways = {
  continue: async () => (await button('ok')).click(),
  quit: async () => (await button('quit')).click(),
  'tap outside': async () =>
    (await find(''))[0]?.parentElement?.querySelector<HTMLElement>(':scope > div')?.click(),
  Escape: async () => {
    const [panel] = await find('');
    // A panel that has taken the focus hears the keyboard.
    await vi.waitFor(() => expect(panel?.contains(document.activeElement)).toBe(true));
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
  },
  'back gesture': async () => navigator.backGesture(),
};
type Way = keyof typeof ways;
const STAYS = 'stays';

/** What a panel answers when it is left in this way, or that it stays open. */
async function leave(way: Way, answer: Promise<boolean>): Promise<boolean | typeof STAYS> {
  await ways[way]();
  return isOpen() ? STAYS : answer;
}

describe('closing', () => {
  const panels = {
    sheet: () => showAppBottomSheet('text', labels),
    'fixed sheet': () => showAppBottomSheet('text', { ...labels, isDismissible: false }),
    dialog: () => showAppDialog('text', labels),
    message: () => showMessageSheet('text', { ...labels, title: 'title' }),
    'compulsory message': () => showMessageSheet('text', { ...labels, title: 'title', isForced: true }),
    choice: () => showChoiceDialog({ title: 'title', message: 'text', actions: [{ label: 'ok' }] }),
  };

  it.each<[keyof typeof panels, Partial<Record<Way, boolean | typeof STAYS>>]>([
    ['sheet', { continue: true, quit: false, 'tap outside': false, Escape: false, 'back gesture': STAYS }],
    ['fixed sheet', { continue: true, quit: false, 'tap outside': STAYS, Escape: STAYS }],
    ['dialog', { continue: true, quit: false, 'tap outside': false, 'back gesture': false }],
    ['message', { continue: true, quit: false, 'tap outside': false, 'back gesture': false }],
    ['compulsory message', { continue: true, 'tap outside': STAYS, Escape: STAYS, 'back gesture': STAYS }],
    ['choice', { continue: true, 'tap outside': STAYS, 'back gesture': false }],
  ])('a %s answers %o', async (name, expected) => {
    const found: typeof expected = {};
    for (const way of Object.keys(expected) as Way[]) {
      found[way] = await leave(way, panels[name]());
      if (isOpen()) navigator.entries.value.at(-1)?.handle.close();
      await vi.waitFor(() => expect(document.querySelector('[role=dialog]')).toBeNull());
    }
    expect(found).toEqual(expected);
  });

  it('leaves the back gesture to the customer’s settings', async () => {
    settings.allowAndroidBackBtn = false;
    expect(await leave('back gesture', showAppDialog('text'))).toBe(STAYS);
    settings.allowAndroidBackBtn = true;
  });
});

describe('an action of its own', () => {
  it('answers at once and leaves the sheet open', async () => {
    const answer = showAppBottomSheet('text', { ...labels, onOk: () => {} });
    await ways.continue();
    expect(await answer).toBe(true);
    expect(isOpen()).toBe(true);
  });

  it('runs once, however often it is tapped, until it has ended', async () => {
    let end = () => {};
    const onOk = vi.fn(
      () =>
        new Promise<void>((resolve) => {
          end = resolve;
        }),
    );
    void showAppDialog('text', { ...labels, onOk });
    const ok = await button('ok');
    ok.click();
    ok.click();
    expect(onOk).toHaveBeenCalledTimes(1);
    end();
    await vi.waitFor(() => {
      ok.click();
      expect(onOk).toHaveBeenCalledTimes(2);
    });
  });
});

it('a form switches the continue button off and on', async () => {
  const isReady = signal(false);
  void showAppBottomSheet('text', { ...labels, mayContinue: () => isReady.value, buttons: 'continue' });
  expect((await button('ok')).disabled).toBe(true);
  isReady.value = true;
  await vi.waitFor(async () => expect((await button('ok')).disabled).toBe(false));
  expect(await find(' button')).toHaveLength(1);
});

it('a wait card stays for as long as the work runs, also when it fails', async () => {
  const waiting = whileWaiting(async () => {
    navigator.backGesture();
    expect(isOpen()).toBe(true);
    throw new Error('no network');
  });
  await expect(waiting).rejects.toThrow('no network');
  expect(isOpen()).toBe(false);
});

it('a question without an answer is given up; what the back end says in time is told', async () => {
  await expect(whileAsking(() => Promise.reject(new Error('CODE:X')))).rejects.toThrow('CODE:X');
  vi.useFakeTimers();
  const asking = expect(whileAsking(() => new Promise(() => {}))).rejects.toMatchObject({ status: 0 });
  await vi.advanceTimersByTimeAsync(15_000).finally(() => vi.useRealTimers());
  await asking;
  expect(isOpen()).toBe(false);
});
