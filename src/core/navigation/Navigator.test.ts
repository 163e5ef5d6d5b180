/*
 * Drives a real `Navigator` through its public calls and reads back what lies on its stack, on
 * fake time. The helpers build route tables in which every path has the same dummy page, so
 * addresses, guards and order tell the entries apart. A test opens routes, lets pending promises
 * run with `settled`, and then compares addresses, entries or handles. Guards answer
 * asynchronously, so a look without that step would come too early, while closing and going back
 * change the stack at once. The stack and the time of the last `REPLACE_ALL` live in the instance,
 * hence a new navigator for each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { lateAnswer } from '../../testing/lateAnswer';
import { AppModule, type RouteEntry } from './AppModule';
import { GuardRefusedError, NavDirection, Navigator, RouteNotFoundError } from './Navigator';
import type { Guard, Refusal } from './route';

const { ROOT, REPLACE, REPLACE_ALL } = NavDirection;

/**
 * What the refusal holds decides how `openRoute` ends: an empty one makes it reject, while one
 * with `afterwards` or a `redirect` that opens lets it resolve with undefined.
 */
function refuse(refusal: Refusal): Guard {
  return { check: async () => refusal };
}

/**
 * One object for all routes, so `toBe(page)` tells a page that was found from a placeholder, which
 * carries a `load` of its own.
 */
const page = { load: async () => () => null };

function navigatorWith(guarded: readonly Guard[] = []): Navigator {
  const row = (path: string, guards: readonly Guard[] = []): RouteEntry => ({ path, page, guards });
  const rows = [row('/home'), row('/a'), row('/b'), row('/welcome'), row('/guarded', guarded)];
  return new Navigator(new AppModule(new Map(rows.map((entry) => [entry.path, entry]))));
}

/**
 * Each module needs its own map: the navigator writes the routes it fetches into the map of its
 * root, so a shared one would carry them into other tests.
 */
const moduleWith = (...paths: string[]) =>
  new AppModule(new Map(paths.map((path) => [path, { path, page, guards: [] }])));

/**
 * A layer takes over the address of the entry beneath it, so listing its address would make it
 * look like a second page.
 */
const shown = (navigator: Navigator) =>
  navigator.entries.peek().map((entry) => (entry.kind === 'page' ? entry.address : 'layer'));

/** A page's promise stays pending until the page closes, so opening is a matter of waiting for the guards. */
const settled = () => vi.advanceTimersByTimeAsync(0);

async function open(navigator: Navigator, ...addresses: string[]): Promise<void> {
  for (const address of addresses) {
    // Awaiting this would hang, because the promise settles when the page closes. An address that
    // fails to open does not belong here: its rejection would go unhandled.
    void navigator.openRoute(address);
    await settled();
  }
}

// Has to come before a navigator is used, so that the half-second pause between two `REPLACE_ALL`
// requests passes by advancing the timers.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

describe('a stack of pages and layers', () => {
  it('answers an opened page with the value that it is closed with', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home');
    // The two slashes become one, and `y=2` is joined with `&` because the path has a query
    // already. `%E2%80%AE` is U+202E, which reverses the direction of text: it stays in the
    // address, but the `x` that the page gets is plain `1`.
    const answer = navigator.openRoute('//a?x=1%E2%80%AE', { query: 'y=2', arguments: 'data' });
    await settled();
    expect(shown(navigator)).toEqual(['/home', '/a?x=1%E2%80%AE&y=2']);
    expect(navigator.currentPage?.props).toEqual({ params: {}, query: { x: '1', y: '2' }, data: 'data' });
    navigator.goBack('done');
    expect(await answer).toBe('done');
    expect(shown(navigator)).toEqual(['/home']);
  });

  it('begins with a few pages, and fetches the others for the first address that is none of them', async () => {
    const loadTree = vi.fn(async () => moduleWith('/home', '/shop'));
    // The fetched routes are merged into the root, not put in its place: `/added-since` is missing
    // from the tree and must still open after `/shop` has brought the tree in.
    const navigator = new Navigator(moduleWith('/home', '/added-since'), loadTree);
    await open(navigator, '/home');
    expect(loadTree).not.toHaveBeenCalled();
    await open(navigator, '/shop', '/added-since');
    expect(shown(navigator)).toEqual(['/home', '/shop', '/added-since']);
    await expect(navigator.openRoute('/nowhere')).rejects.toThrow(RouteNotFoundError);
  });

  it.each([
    ['/shop?x=1', '/shop?x=1'],
    ['/nowhere', '/home'],
  ])('keeps the place of %s until the network brings the other pages', async (address, found) => {
    const loadTree = vi.fn(async () => moduleWith('/home', '/shop'));
    // The first failure meets `openRoute`, which then puts a placeholder on the stack; the second
    // meets the first call of the placeholder's `load`. The third fetch succeeds.
    loadTree
      .mockRejectedValueOnce(new TypeError('no network'))
      .mockRejectedValueOnce(new TypeError('no network'));
    const navigator = new Navigator(moduleWith('/home'), loadTree);
    await navigator.openRoute(address, { direction: REPLACE_ALL });
    expect(shown(navigator)).toEqual([address]);
    const load = navigator.currentPage!.page.load;
    await expect(load()).rejects.toThrow('no network');
    // Not awaited: for `/shop` this call goes on waiting for as long as the real page is open. For
    // `/nowhere` the placeholder is the first entry and no home is open, so home takes its place.
    void load();
    await vi.advanceTimersByTimeAsync(1000);
    expect(shown(navigator)).toEqual([found]);
    expect(navigator.currentPage?.page).toBe(page);
  });

  // The placeholder for `/shop` lies on `/home` when the tree arrives. A page found replaces it; a
  // redirect is first laid over it, giving home, placeholder, offer, and then the placeholder
  // closes; with `afterwards` alone it just closes.
  it.each([
    ['the page', ['/home', '/shop'], undefined],
    ['what a guard opens in its place', ['/home', '/offer'], { redirect: '/offer' }],
    ['nothing that a guard is against', ['/home'], { afterwards: () => {} }],
  ])('where a page comes late, %s lies on what was open before', async (_case, found, refusal) => {
    const tree = moduleWith('/home', '/offer');
    tree.routes.set('/shop', { path: '/shop', page, guards: refusal ? [refuse(refusal)] : [] });
    const loadTree = vi.fn(async () => tree);
    loadTree.mockRejectedValueOnce(new TypeError('no network'));
    const navigator = new Navigator(moduleWith('/home'), loadTree);
    await open(navigator, '/home', '/shop');
    void navigator.currentPage!.page.load();
    await settled();
    expect(shown(navigator)).toEqual(found);
    expect(navigator.currentPage?.page).toBe(page);
  });

  it('where the app starts with a late link, home lies beneath what the link opens', async () => {
    const tree = moduleWith('/home', '/offer');
    // The offer opens on its own, while the placeholder is still being dealt with. Home is
    // therefore put in at the placeholder's place, by id, which holds whether the offer is on the
    // stack yet or not.
    const follow = { afterwards: () => void navigator.openRoute('/offer') };
    tree.routes.set('/link', { path: '/link', page, guards: [refuse(follow)] });
    const loadTree = vi.fn(async () => tree);
    loadTree.mockRejectedValueOnce(new TypeError('no network'));
    const navigator = new Navigator(moduleWith('/home'), loadTree);
    await navigator.openRoute('/link', { direction: REPLACE_ALL });
    void navigator.currentPage!.page.load();
    await vi.advanceTimersByTimeAsync(1000);
    expect(shown(navigator)).toEqual(['/home', '/offer']);
  });

  it('a page that the network has held back takes no place of what its customer has gone on to', async () => {
    const tree = lateAnswer<AppModule>();
    const loadTree = vi.fn(() => tree.answer);
    loadTree.mockRejectedValueOnce(new TypeError('no network'));
    const navigator = new Navigator(moduleWith('/home', '/money'), loadTree);
    await open(navigator, '/home', '/shop');
    void navigator.currentPage!.page.load();
    // Closes the placeholder while its `load` still waits for the tree. Once the tree is there,
    // `load` finds the handle closed and ends without opening `/shop`.
    navigator.goBack();
    await open(navigator, '/money');
    tree.send(moduleWith('/home', '/shop'));
    await vi.advanceTimersByTimeAsync(1000);
    expect(shown(navigator)).toEqual(['/home', '/money']);
  });

  it('opens one page for two quick taps', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home');
    void navigator.openRoute('/a');
    // The first request is still with the guards, so this one finds it under the same direction
    // and address and gets the same promise. Once the guards have answered, the same address could
    // open a second time.
    void navigator.openRoute('/a');
    await settled();
    expect(shown(navigator)).toEqual(['/home', '/a']);
  });

  it('closes a layer by its handle, once, and never what lies above or beneath it', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home');
    const wait = navigator.openLayer<string>(() => null);
    await open(navigator, '/a');
    wait.close('ready');
    // The promise has its value already and the id is off the stack, so this changes nothing.
    wait.close('again');
    expect(await wait.result).toBe('ready');
    expect(wait.isOpen).toBe(false);
    expect(shown(navigator)).toEqual(['/home', '/a']);
  });

  it('settles everything that a new stack leaves out', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home');
    const replaced = navigator.openRoute('/a');
    await settled();
    const layer = navigator.openLayer(() => null);
    // `REPLACE` cuts the stack from the topmost page upwards, so the layer over `/a` goes with it.
    // Both are closed without a value, which is why whoever waits for them gets undefined.
    void navigator.openRoute('/b', { direction: REPLACE });
    await settled();
    expect(await Promise.all([replaced, layer.result])).toEqual([undefined, undefined]);
    expect(shown(navigator)).toEqual(['/home', '/b']);
  });

  it('keeps the last page, whoever tries to close it', async () => {
    const navigator = navigatorWith();
    // With no page on the stack there is no last page to keep, so this layer can close and leave
    // it empty.
    const early = navigator.openLayer(() => null);
    early.close();
    expect(shown(navigator)).toEqual([]);
    await open(navigator, '/home');
    const layer = navigator.openLayer(() => null);
    // Pages are counted, not entries: home is the last page although a layer lies over it, so its
    // handle does nothing.
    navigator.currentPage?.handle.close();
    layer.close();
    navigator.goBack();
    expect(shown(navigator)).toEqual(['/home']);
  });

  it('lets the topmost entry refuse the back gesture', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home', '/a');
    let mayGoBack = false;
    // The function is asked at each gesture, so changing the variable is enough to let the next
    // one through.
    navigator.openLayer(() => null, { mayGoBack: () => mayGoBack });
    navigator.backGesture();
    expect(shown(navigator)).toEqual(['/home', '/a', 'layer']);
    mayGoBack = true;
    navigator.backGesture();
    // The guard belongs to the id of `/a`, now on top again. It holds until `release` is called.
    const release = navigator.guardPage(navigator.currentPage?.id ?? 0, () => false);
    navigator.backGesture();
    expect(shown(navigator)).toEqual(['/home', '/a']);
    release();
    navigator.backGesture();
    expect(shown(navigator)).toEqual(['/home']);
  });
});

it('nothing opens over a forced layer, and nothing sweeps it away', async () => {
  const navigator = navigatorWith();
  await open(navigator, '/home');
  const forced = navigator.openLayer(() => null, { isForced: true, mayGoBack: () => false });
  await open(navigator, '/a');
  expect(shown(navigator)).toEqual(['/home', '/a', 'layer']);
  void navigator.openRoute('/b', { direction: REPLACE });
  await settled();
  // Skips the forced layer and closes the topmost entry that is not forced, here `/b`.
  navigator.goBack();
  expect(shown(navigator)).toEqual(['/home', 'layer']);
  void navigator.openRoute('/welcome', { direction: REPLACE_ALL });
  await settled();
  expect(shown(navigator)).toEqual(['/welcome', 'layer']);
  expect([forced.isOpen, navigator.isHeld]).toEqual([true, true]);

  // What it opens itself, such as a wait card, lies over it.
  const card = navigator.openLayer(() => null);
  // Compared by handle, because a forced entry is copied with a new address when it is moved to
  // the top, while its handle stays the same.
  expect(navigator.entries.peek().at(-1)?.handle).toBe(card);
  navigator.backGesture();
  expect([card.isOpen, forced.isOpen]).toEqual([false, true]);
  // Its own handle passes the id along as closed; otherwise `publish` would put the forced layer
  // back.
  forced.close();
  expect(shown(navigator)).toEqual(['/welcome']);
  expect(navigator.isHeld).toBe(false);
});

describe('tabs', () => {
  async function tapTab(navigator: Navigator, address: string, options = {}): Promise<void> {
    void navigator.openRoute(address, { direction: ROOT, ...options });
    await settled();
  }

  it('show the page again that is open already, without what lay over it', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home/?first=true', '/a');
    const home = navigator.entries.peek()[0];
    const left = navigator.openRoute('/b');
    await settled();
    // Matches `/home/?first=true`, since neither the query nor a slash at the end counts when
    // looking for an open page. The very same entry stays, and `/a` and `/b` are closed.
    await tapTab(navigator, '/home');
    expect(await left).toBeUndefined();
    expect(navigator.entries.peek()).toEqual([home]);
    await tapTab(navigator, '/a');
    expect(shown(navigator)).toEqual(['/home/?first=true', '/a']);
  });

  it('open a new page where more is asked for, and over a sheet that somebody waits for', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home');
    await tapTab(navigator, '/home', { query: 'x=1' });
    expect(shown(navigator)).toEqual(['/home', '/home?x=1']);
    const sheet = navigator.openLayer(() => null);
    // The topmost `/home` is the one with `x=1`, and the sheet lies over it. Going back there
    // would close the sheet, so a fourth entry is added instead.
    await tapTab(navigator, '/home');
    expect(sheet.isOpen).toBe(true);
    expect(shown(navigator)).toHaveLength(4);
  });
});

describe('replacing the whole stack', () => {
  it('shows only the later of two requests within half a second', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home');
    void navigator.openRoute('/welcome', { direction: REPLACE_ALL });
    await settled();
    void navigator.openRoute('/a', { direction: REPLACE_ALL });
    // Both requests wait out the 500 ms since the one before. When `/a` wakes up, it finds that it
    // is no longer the latest and gives up; until then the old page stays.
    void navigator.openRoute('/b', { direction: REPLACE_ALL });
    await settled();
    expect(shown(navigator)).toEqual(['/welcome']);
    await vi.advanceTimersByTimeAsync(500);
    expect(shown(navigator)).toEqual(['/b']);
  });

  it('waits no longer when the clock is set back in between', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home');
    await navigator.openRoute('/a', { direction: REPLACE_ALL });
    // Moves the date but not `performance.now()`, by which the pause is measured. Reckoned by the
    // date, the rest would be the whole time since 1970 plus 500 ms.
    vi.setSystemTime(0);
    void navigator.openRoute('/welcome', { direction: REPLACE_ALL });
    await vi.advanceTimersByTimeAsync(500);
    expect(shown(navigator)).toEqual(['/welcome']);
  });

  it('leaves the page alone that is shown already, unless it is to be opened anew', async () => {
    const navigator = navigatorWith();
    await open(navigator, '/home');
    const before = navigator.currentPage;
    await navigator.openRoute('/home', { direction: REPLACE_ALL });
    expect(navigator.currentPage).toBe(before);
    // The same address as last time needs no pause, so this ends without advancing the timers.
    await navigator.openRoute('/home', { direction: REPLACE_ALL, isAnew: true });
    expect(navigator.currentPage).not.toBe(before);
    expect(shown(navigator)).toEqual(['/home']);
  });
});

describe('guards', () => {
  it('all run, know of an earlier refusal, and the last refusal holds', async () => {
    const heard: boolean[] = [];
    const listener: Guard = {
      check: async ({ refused }) => {
        heard.push(refused);
        return 'allowed';
      },
    };
    // The second listener hears of the refusal before it, and its own `allowed` does not lift
    // that. `/b` then overrides `/a`, which never opens.
    const navigator = navigatorWith([
      listener,
      refuse({ redirect: '/a' }),
      listener,
      refuse({ redirect: '/b' }),
    ]);
    await open(navigator, '/home', '/guarded');
    expect(heard).toEqual([false, true]);
    expect(shown(navigator)).toEqual(['/home', '/b']);
  });

  it('leave the stack as it is when they refuse without a redirect', async () => {
    const navigator = navigatorWith([refuse({})]);
    await open(navigator, '/home');
    // The query must stay out of the message, which names the path alone.
    const isTold = { message: expect.not.stringContaining('71000002') };
    for (const [path, Failure] of [
      ['/guarded', GuardRefusedError],
      ['/nowhere', RouteNotFoundError],
    ] as const) {
      const refused = navigator.openRoute(path, { query: 'to=71000002' });
      await expect(refused).rejects.toThrow(Failure);
      // Crash reports have these words.
      await expect(refused).rejects.toMatchObject(isTold);
    }
    expect(shown(navigator)).toEqual(['/home']);
  });

  it('change nothing for whoever only wants to look', async () => {
    const navigator = navigatorWith([refuse({ redirect: '/welcome', alone: true })]);
    await open(navigator, '/home', '/a');
    // Without the option, this guard would leave `/welcome` as the only page.
    expect(await navigator.openRoute('/guarded', { staysIfRefused: true })).toBeUndefined();
    expect(shown(navigator)).toEqual(['/home', '/a']);
  });

  it('lead back to a redirect that is on the stack already', async () => {
    const navigator = navigatorWith([refuse({ redirect: '/home' })]);
    // The redirect `/home` is found at place 0 as `/home/`, so the stack is cut back to it and no
    // second home opens.
    await open(navigator, '/home/', '/a', '/guarded');
    expect(shown(navigator)).toEqual(['/home/']);
  });

  it('may leave nothing but the redirect', async () => {
    const navigator = navigatorWith([refuse({ redirect: '/welcome', alone: true })]);
    await open(navigator, '/home', '/a', '/guarded');
    expect(shown(navigator)).toEqual(['/welcome']);
  });

  it('keep a page on top that they open after the redirect', async () => {
    const afterwards = () => void navigator.openRoute('/a');
    const navigator: Navigator = navigatorWith([refuse({ redirect: '/home', afterwards })]);
    await open(navigator, '/b');
    // `REPLACE_ALL` holds for the redirect too, so `/b` goes. `afterwards` runs once home is in
    // place; any earlier, and home would sweep `/a` away.
    await navigator.openRoute('/guarded', { direction: REPLACE_ALL });
    // `/a` is opened without anybody waiting for it, so it may still be on its way when the call
    // above has ended.
    await settled();
    expect(shown(navigator)).toEqual(['/home', '/a']);
  });
});
