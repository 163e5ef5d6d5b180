// @vitest-environment happy-dom
import { signal } from '@preact/signals';
import { expect, test, vi } from 'vitest';
import { networkReturns } from '../../backend/networkReturns';
import { MiniServices } from '../../catalogue/MiniServices';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { StackEntry } from '../../core/navigation/PageStack';
import { evalScript, registerBuiltin, scriptText, toScript } from '../../script';
import { readScreen } from '../format/readScreen';
import type { ScriptPayment } from '../scripts/ScriptPayment';
import { beginPayment, isReader } from '../scripts/taps';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import { readMiniService } from '../services/MiniServiceRecord';
import { type PlatformAnswer, PlatformClient } from '../services/PlatformClient';
import { drawScreen } from '../testing/drawScreen';
import { holdScripts } from '../testing/holdScripts';

const text = (data: string) => ({ type: 'Text', data });
const computed = (script: string) => ({ type: 'DynamicText', data: `\${${script}}` });
const column = (...children: unknown[]) => ({ type: 'Column', children });

test.each([
  ['a key of the page', text('%A.B'), 'Bonjour'],
  ['the default language', text('%ONLY'), 'English'],
  ['a key that nobody knows', text('%constructor.x'), 'constructor.x'],
  ['a key with values', text("%(HELLO, {name: 'Ana'})"), 'Salut Ana'],
  ['two percent signs', text('%%OFF'), '%%OFF'],
  ['a plain text is no script', text(`\${1 + 2}`), `\${1 + 2}`],
  ['a number', computed('1 + 2'), '3'],
  ['a script that fails', computed('1 +'), ''],
  [
    'a key whose values can’t be read',
    { type: 'DynamicText', data: '%(HELLO, {name: )' },
    '%(HELLO, {name: )',
  ],
  ['an unknown kind leaves no gap', column(text('a'), { type: 'Nothing' }, text('b')), 'ab'],
  [
    'a faulty element spares the others',
    column(text('a'), { type: 'Spacer' }, { type: 'Text' }, text('b')),
    'ab',
  ],
  ['a name of JavaScript is no kind', column({ type: 'constructor' }, { type: '__proto__' }, text('a')), 'a'],
  ['markup stays a text', text('<img src=x onerror=alert(1)>'), '<img src=x onerror=alert(1)>'],
])('%s', async (_name, node, shown) => {
  const translation = JSON.stringify({
    fr: { A: { B: 'Bonjour' }, HELLO: 'Salut {name}' },
    en: { ONLY: 'English' },
  });
  expect((await drawScreen(node, { translation })).text).toBe(shown);
});

test('the texts that all pages share may arrive while a page is open', async () => {
  const shared = signal({});
  const both = column(text('%PAY'), computed("translate('PAY')"));
  const screen = await drawScreen(both, {}, { sharedTexts: () => shared.value });
  expect(screen.text).toBe('PAYPAY');
  shared.value = { fr: { PAY: 'Payer' } };
  await screen.settle();
  expect(screen.text).toBe('PayerPayer');
});

test.each([
  ['stateSet({a: 1, b: 2})', '{a: 1, b: 2}'],
  ["stateSet(0, 'a', 1)", '{a: 1}'],
  ["stateSet('a', 1); stateSet('a'); stateSet(5, 1)", '{a: 1}'],
])('after %s the page’s state is %s', async (init, state) => {
  const screen = await drawScreen(text(''), { init });
  expect(scriptText(screen.context.data.state)).toBe(state);
});

test('only what has another value is drawn again', async () => {
  const shown = column(computed("stateGet('a')"), computed("stateGet('b')"));
  const screen = await drawScreen({ type: 'Stated', child: shown }, { init: "stateSet({a: '1', b: '2'})" });
  const changes: unknown[] = [];
  new MutationObserver((found) => changes.push(...found)).observe(screen.find('div'), {
    subtree: true,
    characterData: true,
    childList: true,
  });
  screen.context.data.state.set('a', '3');
  await screen.settle();
  expect(screen.text).toBe('32');
  expect(changes).toHaveLength(1);
});

test.each([
  ['Stated', computed("stateSet('a', 'new'); ''")],
  ['Controller', { type: 'Controller', visibility: { when: "stateSet('a', 'new'); false" } }],
])('%s misses nothing that is set while the page is being drawn', async (type, setter) => {
  const follower = { type, visibility: { when: "stateGet('a') != null" }, child: computed("stateGet('a')") };
  const screen = await drawScreen(column(follower, setter));
  await screen.settle();
  expect(screen.text).toBe('new');
});

/** Counts how often it is drawn. */
const drawn = vi.fn(() => null);
registerBuiltin('noteDrawing', drawn);

test.each([
  ['the same value', "stateSet('total', 6 / 2)", 3],
  ['a list', "stateSet('total', [1])", 30],
  ['another value', "stateSet('total', (stateGet('total') ?? 0) + 1)", 30],
])(
  'a page that sets %s each time it is drawn comes to rest, and still follows',
  async (_name, sets, most) => {
    drawn.mockClear();
    const child = computed(`noteDrawing(); ${sets}; stateGet('other')`);
    const screen = await drawScreen({ type: 'Stated', child });
    screen.context.data.state.set('other', 'followed');
    await screen.settle();
    const atRest = drawn.mock.calls.length;
    await screen.settle();
    expect([screen.text, drawn.mock.calls.length]).toEqual(['followed', atRest]);
    expect(atRest).toBeLessThanOrEqual(most);
  },
);

test('a controller follows the keys that its condition reads', async () => {
  const screen = await drawScreen({
    type: 'Controller',
    visibility: { when: "(stateGet('a') ?? 0) > 0" },
    child: computed("stateGet('a') + stateGet('b')"),
  });
  const { state } = screen.context.data;
  expect(screen.text).toBe('');
  state.setAll([
    ['a', 1],
    ['b', 1],
  ]);
  await screen.settle();
  expect(screen.text).toBe('2');
  await new Promise((resolve) => setTimeout(resolve, 2));
  state.set('b', 5);
  await screen.settle();
  expect(screen.text).toBe('2');
  state.set('a', 0);
  await screen.settle();
  expect(screen.text).toBe('');
});

test('a list loads page by page until an empty one, each item with variables of its own', async () => {
  const screen = await drawScreen(
    {
      type: 'ListView',
      children: [text('Orders: ')],
      loader: 'listAdd(sizes, _size); if (_size < 4) [_size, _size + 1] else []',
      variableName: 'order',
      model: computed("order = order + first; order + ' '"),
    },
    { init: 'sizes = []; first = 1' },
  );
  expect(screen.text).toBe('Orders: 1 2');
  expect(screen.context.interpreter.variables.get('order')).toBeNull();
});

test('a loader goes on where it has noted that it stopped', async () => {
  const screen = await drawScreen({
    type: 'Stated',
    child: {
      type: 'ListView',
      children: [],
      loader: "page = (page ?? 0) + 1; if (page < 3) ['' + page + '/' + _data_size()] else []",
      model: computed("_DATA + ' '"),
    },
  });
  for (const shown of ['1/0', '1/0 2/1', '1/0 2/1']) {
    expect(screen.text).toBe(shown);
    screen.context.data.state.set('more', true);
    await screen.settle();
  }
});

test.each(["stateGet('found')", "stateGet('found') ?? []"])(
  'a list that %s has left empty shows what is found later',
  async (loader) => {
    const list = { type: 'ListView', children: [], loader, model: computed("_DATA + ' '") };
    const screen = await drawScreen({ type: 'Stated', child: list });
    screen.context.data.state.set('found', ['Maun', 'Kasane']);
    await expect.poll(() => screen.text).toBe('Maun Kasane');
  },
);

test('a list that loads again keeps what was typed for an item that is still there, and only that', async () => {
  const screen = await drawScreen({
    type: 'Stated',
    child: {
      type: 'ListView',
      infinite: false,
      children: [],
      loader: "stateGet('items') ?? ['a', 'b']",
      model: {
        type: 'TextField',
        name: 'note',
        initialValue: `\${_DATA}`,
        onChange: "stateSet('told', _DATA)",
      },
    },
  });
  const notes = () => Array.from(document.querySelectorAll('input'), ({ value }) => value);
  const second = document.querySelectorAll('input')[1]!;
  second.value = 'typed';
  second.dispatchEvent(new InputEvent('input', { bubbles: true }));
  screen.context.data.state.set('items', ['b', 'c']);
  await expect.poll(notes).toEqual(['typed', 'c']);
});

test.each([
  ['a part with data', { type: 'FutureView' }],
  ['a list', { type: 'ListView', children: [], infinite: false }],
])('%s whose new data can’t be had keeps nothing of the former day', async (_name, node) => {
  const loader = "if (stateGet('day') == 2) null else ['Maun']";
  const trips = { ...node, loader, child: computed('_DATA'), model: computed('_DATA') };
  const screen = await drawScreen({ type: 'Stated', child: trips });
  await expect.poll(() => screen.text).toBe('Maun');
  screen.context.data.state.set('day', 2);
  await expect.poll(() => screen.text).toBe('');
});

test('a list that a lost network keeps from loading again keeps what was typed in it', async () => {
  const call = vi.fn(async () => toScript({ statusCode: 200, body: ['a'] }) as PlatformAnswer);
  container.bind(PlatformClient, () => ({ call }) as unknown as PlatformClient);
  const loader = "stateGet('day'); apiCall('town.find', {})['body']";
  const list = { type: 'ListView', children: [], infinite: false, loader };
  const screen = await drawScreen({
    type: 'Stated',
    child: { ...list, model: { type: 'TextField', name: 'note' } },
  });
  const notes = () => Array.from(document.querySelectorAll('input'), ({ value }) => value);
  await expect.poll(notes).toEqual(['']);
  document.querySelector('input')!.value = 'typed';
  call.mockResolvedValue(toScript({ statusCode: 0 }) as PlatformAnswer);
  screen.context.data.state.set('day', 2);
  await expect.poll(() => call.mock.calls.length).toBe(2);
  await screen.settle();
  expect(notes()).toEqual(['typed']);
});

test('a future view that fails shows nothing and sends nothing twice', async () => {
  const screen = await drawScreen({
    type: 'FutureView',
    loader: "stateSet('sent', (stateGet('sent') ?? 0) + 1); 1 / 0",
    child: text('never'),
  });
  expect([screen.text, screen.context.data.state.get('sent')]).toEqual(['', 1]);
});

test.each([
  ['a part with data', { type: 'FutureView' }],
  ['a list', { type: 'ListView', children: [], infinite: false }],
  ['a condition', { type: 'VisibilityControl', child: text('') }],
])('%s whose script changes the page comes to rest, and follows what others change', async (_name, node) => {
  const loads = "stateSet('loads', (stateGet('loads') ?? 0) + 1); []";
  const screen = await drawScreen({ type: 'Stated', child: { ...node, loader: loads, when: loads } });
  const { state } = screen.context.data;
  const isAtRest = async () => {
    const before = state.get('loads');
    await screen.settle();
    return state.get('loads') === before;
  };
  await expect.poll(isAtRest).toBe(true);
  const atRest = state.get('loads') as number;
  expect(atRest).toBeLessThan(5);
  state.set('other', 1);
  await screen.settle();
  expect(state.get('loads')).toBeGreaterThan(atRest);
});

test.each([
  ['a part with data', { type: 'FutureView', child: computed('_DATA') }],
  ['a list', { type: 'ListView', children: [], model: computed('_DATA') }],
  ['what a condition hides', { type: 'VisibilityControl', child: text('Maun') }],
])('%s that got no answer comes with the network, unless it takes the PIN', async (_name, node) => {
  const call = vi.fn(async () => toScript({ statusCode: 0 }) as PlatformAnswer);
  container.bind(PlatformClient, () => ({ call }) as unknown as PlatformClient);
  const onlyLoads = vi.fn(isReader);
  registerBuiltin('pay', (_, interpreter) => {
    beginPayment(interpreter, () => ({}) as ScriptPayment);
    return onlyLoads(interpreter);
  });
  const load = "answer = apiCall('town.find', {}); ";
  const screens = column(
    { ...node, loader: `${load} answer['body'] ?? []`, when: `${load} answer['body'] != null` },
    { type: 'FutureView', loader: `pay(); ${load} null` },
  );
  const screen = await drawScreen(screens);
  expect([screen.text, call.mock.calls.length]).toEqual(['', 2]);
  call.mockResolvedValue(toScript({ statusCode: 200, body: ['Maun'] }) as PlatformAnswer);
  networkReturns.value++;
  await expect.poll(() => screen.text).toBe('Maun');
  networkReturns.value++;
  await screen.settle();
  expect(call).toHaveBeenCalledTimes(3);
  expect(onlyLoads).toHaveReturnedWith(true);
});

test.each([
  ['a part with data', { type: 'FutureView' }],
  ['a list', { type: 'ListView', children: [], infinite: false }],
])('%s also follows the last of many slow answers', async (_name, node) => {
  const keys = ['a', 'b', 'c', 'd', 'e'];
  const { letOneGo } = holdScripts();
  const loading = keys.map((key) => ({ type: 'FutureView', loader: `wait(); stateSet('${key}', '${key}')` }));
  const loader = `[${keys.map((key) => `(stateGet('${key}') ?? '')`).join(' + ')}]`;
  const sum = { ...node, loader, child: computed('_DATA'), model: computed('_DATA') };
  const screen = await drawScreen(column(...loading, { type: 'Stated', child: sum }));
  for (const _ of keys) {
    letOneGo();
    await screen.settle();
  }
  await expect.poll(() => screen.text).toBe('abcde');
});

test.each([
  ['a part with data', { type: 'FutureView' }],
  ['a list', { type: 'ListView', children: [], infinite: false }],
])(
  '%s that is loaded again says so once that takes more than a moment, and keeps what is typed',
  async (_name, node) => {
    const { letOneGo } = holdScripts();
    const field = { type: 'TextField', name: 'note' };
    const list = { ...node, loader: 'wait(); [1]', child: field, model: field };
    const screen = await drawScreen({ type: 'Stated', child: list });
    const isSignShown = () => document.querySelector('[role=status]') !== null;
    expect(isSignShown()).toBe(true);
    letOneGo();
    await expect.poll(isSignShown).toBe(false);
    const input = screen.find<HTMLInputElement>('input');
    input.value = 'typed';
    screen.context.data.state.set('sort', 'price');
    await screen.settle();
    expect(isSignShown()).toBe(false);
    await expect.poll(isSignShown).toBe(true);
    expect(screen.find('input')).toBe(input);
    letOneGo();
    await expect.poll(isSignShown).toBe(false);
    expect(screen.find('input')).toBe(input);
  },
);

test('what a page shows of its data doesn’t wait for the one answer that hangs', async () => {
  const { letOneGo, held } = holdScripts();
  const keys = ['a', 'b', 'c', 'd', 'e'];
  const loading = keys.map((key) => ({ type: 'FutureView', loader: `wait(); stateSet('${key}', '${key}')` }));
  const loader = keys.map((key) => `(stateGet('${key}') ?? '')`).join(' + ');
  const sum = { type: 'FutureView', loader, child: computed('_DATA') };
  const screen = await drawScreen(column(...loading, { type: 'Stated', child: sum }));
  held.shift();
  while (held.length) {
    letOneGo();
    await screen.settle();
  }
  await expect.poll(() => screen.text).toBe('bcde');
});

test('a list that comes with the next step of its page is loaded once', async () => {
  const { held } = holdScripts();
  const list = { type: 'FutureView', loader: 'wait()' };
  const screen = await drawScreen({
    type: 'Controller',
    visibility: { when: "stateGet('step') == 2" },
    child: list,
  });
  screen.context.data.state.set('step', 2);
  await screen.settle();
  expect(held).toHaveLength(1);
});

test('what time brings is followed while a slow answer is awaited', async () => {
  holdScripts();
  const clock = {
    type: 'Interval',
    interval: 5,
    updater: "stateSet('n', (stateGet('n') ?? 0) + 1)",
    child: text(''),
  };
  const late = { type: 'VisibilityControl', when: "stateGet('n') > 9", child: text('Resend') };
  const slow = { type: 'FutureView', loader: 'wait()' };
  const screen = await drawScreen(column(slow, clock, { type: 'Stated', child: late }));
  await expect.poll(() => screen.text).toBe('Resend');
});

test('a part with data that is slower than the clock around it shows what it gets, and doesn’t ask at each tick', async () => {
  const { letOneGo, held } = holdScripts();
  const part = { type: 'FutureView', loader: 'wait(); 1', child: text('there') };
  const screen = await drawScreen({ type: 'Interval', interval: 5, updater: '1', child: part });
  await screen.settle();
  expect(held.length).toBeLessThan(5);
  await expect
    .poll(() => {
      letOneGo();
      return screen.text;
    })
    .toBe('there');
});

test('a page that changes itself comes to rest beside a clock, too', async () => {
  const { letOneGo } = holdScripts();
  const counter = { type: 'FutureView', loader: "wait(); stateSet('loads', (stateGet('loads') ?? 0) + 1)" };
  const clock = { type: 'Interval', interval: 30, updater: '1', child: text('') };
  const screen = await drawScreen(column({ type: 'Stated', child: counter }, clock));
  for (let round = 0; round < 20; round++) {
    letOneGo();
    await screen.settle();
  }
  expect(screen.context.data.state.get('loads')).toBeLessThan(10);
});

test('a page and a part of it that change each other come to rest', async () => {
  const { letOneGo } = holdScripts();
  const counter = { type: 'FutureView', loader: "wait(); stateSet('loads', (stateGet('loads') ?? 0) + 1)" };
  publish({ PART: { type: 'Stated', child: counter } });
  const screen = await drawScreen(column({ type: 'Stated', child: counter }, fragment('PART')));
  for (let round = 0; round < 20; round++) {
    letOneGo();
    await screen.settle();
  }
  expect(screen.context.data.state.get('loads')).toBeLessThan(15);
});

test('what can’t be drawn comes back once it can', async () => {
  const screen = await drawScreen(
    { type: 'Stated', child: { type: 'QRCode', ...{ data: computed("stateGet('text')").data } } },
    { init: "stateSet('text', 'short')" },
  );
  const isShown = () => document.querySelector('svg') !== null;
  expect(isShown()).toBe(true);
  for (const [text, expected] of [
    ['x'.repeat(5000), false],
    ['y'.repeat(5000), false],
    ['short again', true],
  ] as const) {
    screen.context.data.state.set('text', text);
    await screen.settle();
    expect(isShown()).toBe(expected);
  }
});

test('a tap runs once however quickly it is repeated, and its script sees the page', async () => {
  const button = {
    type: 'ZButton',
    text: 'Pay',
    click_event: 'count(); wait()',
    disableIf: "stateGet('off')",
  };
  const screen = await drawScreen({ type: 'Stated', child: button });
  let taps = 0;
  screen.context.interpreter.natives.set('count', () => ++taps);
  screen.context.interpreter.natives.set('wait', () => new Promise((resolve) => setTimeout(resolve, 50)));
  screen.find('button').click();
  await screen.tap('button');
  expect(taps).toBe(1);
  screen.context.data.state.set('off', true);
  await screen.settle();
  expect(screen.find<HTMLButtonElement>('button').disabled).toBe(true);
});

test('a tap is meant for the innermost thing that takes it', async () => {
  const help = { type: 'IonIcon', data: 'help', click_event: 'help()' };
  const screen = await drawScreen({
    type: 'Container',
    click_event: 'open()',
    child: column(
      text('a'),
      { type: 'Checkbox', name: 'agree', title: { type: 'Row', children: [text('b'), help] } },
      { type: 'Dropdown', name: 'town', labelText: 'c', items: [] },
    ),
  });
  const box = screen.find<HTMLInputElement>('input');
  const taps: string[] = [];
  for (const name of ['open', 'help']) screen.context.interpreter.natives.set(name, () => taps.push(name));
  for (const [target, ran, isOn] of [
    ['[data-field]', ['open'], false],
    ['input + span', [], true],
    ['[aria-label=help] > *', ['help'], true],
    ['select', [], true],
    ['[data-field] [data-field] > div', [], true],
  ] as const) {
    await screen.tap(target);
    expect([taps.splice(0), box.checked], target).toEqual([ran, isOn]);
  }
});

test('a link within a text runs its script once, however quickly it is tapped', async () => {
  const link = { text: 'Order', recognizer: 'order()' };
  const screen = await drawScreen({ ...text(''), textSpan: { children: [link] } });
  let orders = 0;
  let end = () => {};
  screen.context.interpreter.natives.set('order', async () => {
    orders++;
    await new Promise<void>((resolve) => {
      end = resolve;
    });
  });
  await screen.tap('button');
  await screen.tap('button');
  expect(orders).toBe(1);
  end();
  await screen.settle();
  await screen.tap('button');
  expect(orders).toBe(2);
});

test.each([
  ['Interval', { updater: 'tick()', interval: 5 }],
  ['Controller', { update: { on: 'interval', updater: 'tick()' }, interval: 5 }],
])('%s rests while another page lies over its own', async (type, clock) => {
  let ticks = 0;
  const screen = await drawScreen({ type, child: text(''), ...clock });
  screen.context.interpreter.natives.set('tick', () => ++ticks);
  const { entries } = container.get(Navigator);
  const [own] = entries.peek();
  for (const [above, goesOn] of [
    [{ kind: 'layer' }, true],
    [{ kind: 'page' }, false],
    [undefined, true],
  ] as const) {
    entries.value = [own, above].filter(Boolean) as StackEntry[];
    await screen.settle();
    const before = ticks;
    await screen.settle();
    expect(ticks > before, above?.kind).toBe(goesOn);
  }
});

test('hostile scripts and pages change nothing outside, and one that never ends leaves the page usable', async () => {
  const polluting =
    "stateSet('__proto__', {polluted: 1}); mapPut(GLOBAL, 'constructor', 1); stateGet('n') ?? 0";
  const screen = await drawScreen({
    type: 'Stated',
    child: column(computed(polluting), computed('while (true) { 1 }'), {
      type: 'ZButton',
      text: 'add',
      click_event: "stateSet('n', (stateGet('n') ?? 0) + 1)",
    }),
  });
  expect(screen.text).toBe('0add');
  await screen.tap('button');
  expect(screen.text).toBe('1add');
  expect(Object.keys(Object.prototype)).toEqual([]);
  expect({}).not.toHaveProperty('polluted');

  const deep = '{"type":"Column","children":['.repeat(500) + ']}'.repeat(500);
  expect(
    readScreen(readMiniService({ code: 'A', name: 'A', version: '1', build: 1, uiData: deep })),
  ).toBeNull();
});

test('a form is not valid before the parts that other pages lend it are there', async () => {
  const pages = publish({ PART: { type: 'TextField', name: 'term', initialValue: '1' } });
  pages.isReachable = false;
  const screen = await drawScreen({
    type: 'Form',
    id: 'fees',
    child: column(fragment('PART'), fragment('NOTHING')),
  });
  const form = () => scriptText(evalScript(screen.context.interpreter, '[fees_is_valid(), fees_data()]'));
  expect(form()).toBe('[false, {}]');
  pages.isReachable = true;
  await screen.tap('[role=alert] button');
  expect(form()).toBe('[true, {term: 1}]');
});

test('a page that holds itself again and again comes to an end', async () => {
  publish({ LOOP: column(text('x'), ...[1, 2, 3, 4].map(() => fragment('LOOP'))) });
  const screen = await drawScreen(fragment('LOOP'));
  await expect.poll(() => screen.text.replaceAll(' ', '').length).toBe(101);
});

const fragment = (code: string) => ({ type: 'Template', fragment: code, name: code });

/** Pages by their codes, as long as the platform can be reached. */
function publish(pages: Readonly<Record<string, object>>) {
  const platform = { isReachable: true };
  const findMiniService = async (code: string) => {
    if (!platform.isReachable) throw new Error('No answer');
    const uiData = JSON.stringify(pages[code]);
    return uiData ? readMiniService({ code, name: code, version: '1', build: 1, uiData }) : null;
  };
  container
    .bind(MiniServiceLibrary, () => ({ findMiniService }) as unknown as MiniServiceLibrary)
    .bind(MiniServices, () => ({ arePagesTold: false }) as MiniServices)
    .bind(ServiceCatalogue, () => ({ refusalOf: async () => undefined }) as unknown as ServiceCatalogue);
  return platform;
}
