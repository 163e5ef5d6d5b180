// @vitest-environment happy-dom
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { container } from '../../core/Container';
import { AppModule } from '../../core/navigation/AppModule';
import { NavDirection, Navigator } from '../../core/navigation/Navigator';
import { endTurn, isPaymentSent } from '../../core/paymentUnderWay';
import { connectScriptHost, endService, registerBuiltin, type ScriptNative } from '../../script';
import { signedInStore } from '../../testing/signedInStore';
import { Ground } from '../scripts/Ground';
import { makePageData, ScriptContext } from '../scripts/ScriptContext';
import { ScriptPayment } from '../scripts/ScriptPayment';
import { beginPayment, runTap } from '../scripts/taps';
import { readMiniService } from '../services/MiniServiceRecord';
import { clearUp } from './clearUp';
import { navigationBuiltins } from './navigationBuiltins';
import { resultBuiltins } from './resultBuiltins';

/** Lets the scripts have the answer that they wait for. */
let answer: () => void;
const asked = vi.fn(() => new Promise<void>((resolve) => (answer = resolve)));
const takePin: ScriptNative = (_, interpreter) => {
  beginPayment(interpreter, () => new ScriptPayment(interpreter)).isOpen = true;
};
const pay: ScriptNative = (_, interpreter) => {
  beginPayment(interpreter, () => new ScriptPayment(interpreter)).hasTurn = true;
  isPaymentSent.value = true;
};
const natives = { ...navigationBuiltins, ...resultBuiltins, ask: asked, takePin, pay };
for (const [name, native] of Object.entries(natives)) registerBuiltin(name, native);
connectScriptHost({ runFailed: clearUp });

let navigator: Navigator;
let page: ScriptContext;

const stack = () =>
  navigator.entries.peek().map(({ kind, address }) => (kind === 'page' ? address : 'layer'));
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));
async function open(address: string, direction = NavDirection.FORWARD): Promise<void> {
  void navigator.openRoute(address, { direction });
  await settled();
}
async function run(script: string): Promise<void> {
  void runTap(page, script);
  await settled();
}
async function getAnswer(): Promise<void> {
  answer();
  await settled();
}

beforeEach(async () => {
  await signedInStore();
  const routes = ['/home', '/page', '/transfer'].map((path) => {
    const entry = { path, page: { load: async () => () => null }, guards: [] };
    return [path, entry] as const;
  });
  navigator = new Navigator(new AppModule(new Map(routes)));
  container.bind(Navigator, () => navigator);
  await open('/home');
  await open('/page');
  page = scriptsOnTop();
});

function scriptsOnTop(): ScriptContext {
  const record = readMiniService({ code: 'TEST', name: 'Test', version: '1', build: 1 });
  const entry = navigator.entries.peek().at(-1)!;
  const context = ScriptContext.forPage(makePageData(record, { ground: new Ground(navigator, entry) }));
  void entry.handle.result.then(() => context.dispose());
  return context;
}

const DEEDS = [
  ["alert('Done')", ['/home', '/page', 'layer']],
  ["takePin(); alert('Not found')", ['/home', '/page', 'layer']],
  ['back()', ['/home']],
  ["navigateTo('/transfer')", ['/home', '/page', '/transfer']],
] as const;

it.each(DEEDS)('%s waits until its page is in front again', async (deed, expected) => {
  await run(`ask(); ${deed}`);
  await open('/transfer');
  const pinPad = navigator.openLayer(() => null);
  await getAnswer();
  expect(stack()).toEqual(['/home', '/page', '/transfer', 'layer']);
  pinPad.close();
  navigator.goBack();
  await settled();
  expect(stack()).toEqual(expected);
});

it.each(DEEDS)('%s is dropped once the customer has left the page', async (deed) => {
  await run(`ask(); ${deed}`);
  navigator.goBack();
  await open('/transfer');
  await getAnswer();
  navigator.goBack();
  await settled();
  expect(stack()).toEqual(['/home']);
});

it('only the word on how a payment has ended comes wherever the customer is', async () => {
  await run("takePin(); pay(); ask(); alert('Paid'); alert('Thank you')");
  await open('/transfer');
  await getAnswer();
  expect(stack()).toEqual(['/home', '/page', '/transfer', 'layer']);
  navigator.goBack();
  await settled();
  expect(stack()).toEqual(['/home', '/page', '/transfer']);
});

it('a toast comes once somebody looks at the phone', async () => {
  const phone = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  const isPaid = () => document.body.textContent?.includes('Paid');
  await run("toast('Paid')");
  expect(isPaid()).toBe(false);
  phone.mockReturnValue('visible');
  document.dispatchEvent(new Event('visibilitychange'));
  await expect.poll(isPaid).toBe(true);
});

it('a customer closes the wait card of a script, unless a payment has gone out', async () => {
  onTestFinished(endTurn);
  await run('takePin(); loading(); ask()');
  expect(navigator.isHeld).toBe(false);
  await getAnswer();
  await run("takePin(); pay(); loading(); back(); ask(); alert('Paid')");
  expect(navigator.isHeld).toBe(true);
});

it('a script goes on while its customer looks at the page that it has opened', async () => {
  await run("navigateTo('/transfer'); ask()");
  expect(stack()).toEqual(['/home', '/page', '/transfer']);
  await vi.waitFor(() => expect(asked).toHaveBeenCalled());
});

it('an address that leads nowhere is told of', async () => {
  await run("navigateTo('/nowhere')");
  await expect.poll(stack).toEqual(['/home', '/page', 'layer']);
});

it('does nothing more once another customer has come', async () => {
  await run("ask(); ask(); alert('Done')");
  endService();
  asked.mockClear();
  await getAnswer();
  expect(stack()).toEqual(['/home', '/page']);
  expect(asked).not.toHaveBeenCalled();
});

it('a script may lead on from where it has gone back to, over its own wait card too', async () => {
  await run("loading(); alert('One moment'); back(); back(); ask(); alert('Done')");
  expect(stack()).toEqual(['/home', '/page', 'layer', 'layer']);
  navigator.goBack();
  await settled();
  expect(stack()).toEqual(['/home']);
  await getAnswer();
  expect(stack()).toEqual(['/home', 'layer']);
});

it('a script that has closed its page itself runs to its end, loops included', async () => {
  await run("left = true; while (left) { left = false; back(); } navigateTo('/transfer')");
  expect(stack()).toEqual(['/home', '/transfer']);
});

it('a loop ends with its page when another script has closed that', async () => {
  asked.mockClear();
  await run('while (true) ask()');
  await run('back()');
  await getAnswer();
  expect(asked).toHaveBeenCalledOnce();
});

it('a loop that has gone back to another page ends once the customer has left that one, too', async () => {
  asked.mockClear();
  await open('/transfer');
  void runTap(scriptsOnTop(), 'back(); while (true) ask()');
  await settled();
  await getAnswer();
  navigator.goBack();
  await getAnswer();
  expect(stack()).toEqual(['/home']);
  expect(asked).toHaveBeenCalledTimes(2);
});

it('a script goes on where the one of a page that it has opened has led', async () => {
  await run("ask(); alert('Chosen')");
  await open('/transfer');
  await runTap(scriptsOnTop(), 'back(); back()');
  await expect.poll(stack).toEqual(['/home']);
  await getAnswer();
  expect(stack()).toEqual(['/home', 'layer']);
});

it('a script that fails takes its wait card along, and says so', async () => {
  await run("loading(); ask(); left = ask()['price'] - 5; back()");
  const card = navigator.entries.peek().at(-1);
  await getAnswer();
  await getAnswer();
  expect(stack()).toEqual(['/home', '/page', 'layer']);
  expect(card?.handle.isOpen).toBe(false);
});

it.each(['alert', 'showWuruError'])(
  '"back" leads out of a page that says the same again and again with %s',
  async (say) => {
    await run(`while (true) ${say}('No answer')`);
    for (const expected of [3, 3, 1]) {
      navigator.goBack();
      await settled();
      expect(stack()).toHaveLength(expected);
    }
  },
);
