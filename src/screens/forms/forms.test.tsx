// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { setTexts } from '../../core/translations/translate';
import { evalScript, scriptText } from '../../script';
import { runTap } from '../scripts/taps';
import { drawScreen } from '../testing/drawScreen';
import { holdScripts } from '../testing/holdScripts';

setTexts({ FORM: { REQUIRED: 'empty', INVALID: 'invalid', TOO_SHORT: 'at least {count}' } });

const form = (...children: object[]) => ({
  type: 'Form',
  id: 'pay form',
  child: { type: 'Column', children },
});
const field = (name: string, more: object = {}) => ({ type: 'TextField', name, labelText: name, ...more });

type Screen = Awaited<ReturnType<typeof drawScreen>>;

async function type(screen: Screen, index: number, text: string): Promise<void> {
  const input = document.querySelectorAll('input')[index]!;
  input.focus();
  input.value = text;
  input.dispatchEvent(new InputEvent('input', { bubbles: true }));
  await screen.settle();
}

const stated = (child: object) => ({ type: 'Stated', child });
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

const run = (screen: Screen, script: string) => scriptText(evalScript(screen.context.interpreter, script));

test('scripts read a form by its name, and see its fields as they are typed or cleaned', async () => {
  const screen = await drawScreen(form(field('phone no', { mask: '00-00-00-00' }), field('amount')));
  await type(screen, 0, '77123456');
  await type(screen, 1, '1 500');
  expect(document.querySelector('input')?.value).toBe('77-12-34-56');
  const data = '{phone no: 77123456, amount: 1 500}';
  for (const script of ['payform_data()', 'form_payform_data()', "formData('pay form')"]) {
    expect(run(screen, script)).toBe(data);
  }
  expect(run(screen, "[formData('payform'), form_phoneno(), payform_is_valid()]")).toBe(
    '[null, 77123456, true]',
  );
  run(screen, "form_set_amount('7')");
  expect(run(screen, 'form_amount()')).toBe('1 500');
  await screen.settle();
  expect(run(screen, 'form_amount()')).toBe('7');
  screen.close();
  await screen.settle();
  expect(run(screen, "[payform_data(), formData('pay form')]")).toBe('[null, null]');
});

test.each([
  [{ required: { value: true } }, '', 'empty'],
  [{ required: { value: true, message: '%OWN' } }, ' - ', 'OWN'],
  [{ minLength: { value: 3 } }, 'a.b', 'at least 3'],
  [{ minLength: { value: 3 } }, '', ''],
  [{ pattern: { value: '^[0-9]+$' } }, '12x', 'invalid'],
  [{ pattern: { value: '^[0-9]+$' } }, '1-2', ''],
  [{ pattern: { value: '(' } }, 'x', ''],
  [{ expr: { value: "_value == '00'" } }, '0-0', ''],
  [{ expr: { value: "_value == '00'" } }, 'wrong>', 'invalid'],
  [{ constructor: { value: 1 }, required: true }, '', ''],
])('the rule %j says of "%s": "%s"', async (validator, text, problem) => {
  const screen = await drawScreen(form(field('a', { validator }), field('b')));
  await type(screen, 0, 'x');
  await type(screen, 0, text);
  expect(document.querySelector('[role=alert]')?.textContent ?? '').toBe(problem);
});

test.each([
  [undefined, 'var(--color-label, currentcolor)'],
  ['#9e9e9e', 'var(--color-label, #9e9e9e)'],
  ['#fff', '#ffffff'],
  ['theme:onPrimary', 'var(--color-on-primary)'],
])('a label has the theme’s colour, unless its own, %s, is made for a dark ground', async (color, shown) => {
  const screen = await drawScreen(field('town', { decoration: { labelStyle: { color } } }));
  expect(document.querySelector('label')?.style.color).toBe(shown);
  screen.close();
});

test('a field complains once it was changed or left, whatever scripts read of its form', async () => {
  const wanted = { validator: { required: { value: true } } };
  const onChange = "stateSet('read', [payform_data(), formData('pay form'), payform_is_valid()])";
  const screen = await drawScreen({
    ...form(field('a', wanted), field('b', wanted), field('c', wanted)),
    onChange,
  });
  const complaints = () =>
    Array.from(
      document.querySelectorAll('input'),
      (input) => input.getAttribute('aria-invalid') ?? 'false',
    ).join();
  await type(screen, 0, 'x');
  expect(complaints()).toBe('false,false,false');
  await type(screen, 0, '');
  expect(complaints()).toBe('true,false,false');
  for (const input of Array.from(document.querySelectorAll('input')).slice(1)) {
    input.focus();
    await screen.settle();
  }
  expect(complaints()).toBe('true,true,false');
  document.querySelectorAll('input')[2]?.blur();
  run(screen, "formReset('pay form')");
  await screen.settle();
  expect(complaints()).toBe('false,false,false');
});

test('whoever asks for a form by a tap is led to the first wrong answer, but never away from a field', async () => {
  const wanted = { validator: { required: { value: true } } };
  const screen = await drawScreen(form(field('a', wanted), field('b')));
  const [first, second] = document.querySelectorAll('input');
  await type(screen, 1, 'x');
  await runTap(screen.context, 'payform_data()');
  expect(document.activeElement).toBe(second);
  second?.blur();
  await runTap(screen.context, 'payform_data()');
  expect(document.activeElement).toBe(first);
});

test.each([
  ['if (payform_is_valid()) ok()', 'emptyempty'],
  ['if (form_is_valid_b()) ok()', 'empty'],
])('the button with "%s" says what is wrong; a page that is drawn does not', async (click_event, problem) => {
  const wanted = { validator: { required: { value: true } } };
  const validity = { type: 'DynamicText', data: `\${'' + payform_is_valid() + form_is_valid_b()}` };
  const screen = await drawScreen(
    stated(
      form(field('a', wanted), field('b', wanted), validity, { type: 'ZButton', text: 'Pay', click_event }),
    ),
  );
  const alerts = () => Array.from(document.querySelectorAll('[role=alert]'), (it) => it.textContent).join('');
  expect([screen.text, alerts()]).toEqual([expect.stringContaining('falsefalse'), '']);
  await screen.tap('button');
  expect(alerts()).toBe(problem);
  const wrong = document.querySelectorAll('input')[problem === 'empty' ? 1 : 0];
  expect(document.activeElement).toBe(wrong);
});

test('a box that shows and hides something works each time, and a name that is being typed stays', async () => {
  const screen = await drawScreen(
    stated(
      form(
        field('name'),
        { type: 'Checkbox', name: 'agree', onChange: "stateSet('agreed', form_agree())" },
        {
          type: 'Controller',
          visibility: { when: "stateGet('agreed') == true" },
          child: { type: 'ZButton', text: 'Continue' },
        },
      ),
    ),
  );
  await type(screen, 0, 'Nal');
  for (const isShown of [true, false, true]) {
    document.querySelector<HTMLInputElement>('[type=checkbox]')?.click();
    await expect.poll(() => document.querySelector('button') !== null).toBe(isShown);
    expect(document.querySelector('input')?.value).toBe('Nal');
  }
});

test('two steps of one form change places, and the one that leaves takes nothing with it', async () => {
  const step = (name: string) => ({
    type: 'Controller',
    visibility: { when: `(stateGet('step') ?? 'a') == '${name}'` },
    child: { type: 'Form', id: 'f', child: field(name, { initialValue: name }) },
  });
  const screen = await drawScreen({ type: 'Column', children: [step('b'), step('a')] });
  expect(run(screen, 'f_data()')).toBe('{a: a}');
  screen.context.data.state.set('step', 'b');
  await screen.settle();
  expect(run(screen, "[f_data(), formData('f')]")).toBe('[{b: b}, {b: b}]');
});

test('several choices come out as a list, a single one can be taken back', async () => {
  const items = ['x', 'y'].map((value) => ({ type: 'SelectorItem', value }));
  const selector = (name: string, multiple: boolean) => ({
    type: 'Selector',
    name,
    multiple,
    onChange: 'listAdd(seen, form_one())',
    child: { type: 'Row', children: items },
  });
  const screen = await drawScreen(form(selector('one', false), selector('many', true)), {
    init: 'seen = []',
  });
  const [oneX, , manyX, manyY] = document.querySelectorAll('button');
  for (const button of [oneX, manyX, manyY, manyX, oneX]) {
    button?.click();
    await screen.settle();
  }
  expect(run(screen, 'payform_data()')).toBe('{one: null, many: [y]}');
});

test('a thing to be chosen may look like a button', async () => {
  const item = { type: 'SelectorItem', value: 'x', child: { type: 'ZButton', text: 'X' } };
  const screen = await drawScreen({ type: 'Selector', name: 'one', multiple: false, child: item });
  await screen.tap('button button');
  expect(run(screen, 'form_one()')).toBe('x');
});

/** Times of the day that is chosen elsewhere, beside one that any day has. A day is written as its hours. */
const times = (list: object) => {
  const hour = (value: string) => ({
    type: 'SelectorItem',
    value,
    child: { type: 'DynamicText', data: value },
  });
  const free = { type: 'Controller', visibility: { when: '_DATA != null' }, child: hour(`\${_DATA}`) };
  const loader = "wait(); fromJson(stateGet('day'))";
  return form({
    type: 'Controller',
    visibility: { when: "stateGet('away') != true" },
    child: {
      type: 'Selector',
      name: 'hour',
      multiple: false,
      onChange: "stateSet('told', form_hour())",
      child: {
        type: 'Column',
        children: [
          hour('any'),
          {
            type: 'Controller',
            update: { keys: 'day' },
            child: { children: [], ...list, loader, child: free, model: free },
          },
        ],
      },
    },
  });
};

test.each([
  ['a part with data', { type: 'FutureView' }],
  ['a list', { type: 'ListView', infinite: false }],
])('a tap goes on with what is chosen in %s once that has come anew, and has it', async (_name, list) => {
  const { held, letOneGo } = holdScripts();
  const screen = await drawScreen(times(list), { init: "stateSet('day', '[8, 9]')" });
  const { state, output } = screen.context.data;
  const arrive = async () => {
    while (held.length) letOneGo();
    await screen.settle();
  };
  const choose = (hour: string) => async () => {
    Array.from(document.querySelectorAll('button'), (item) => item.textContent === hour && item.click());
    await screen.settle();
  };
  const turnTo = (day: string) => async () => {
    state.set('day', day);
    await screen.settle();
  };
  const comeBack = (day: string) => async () => {
    state.set('away', true);
    await turnTo(day)();
    state.set('away', false);
    await screen.settle();
  };
  const answers =
    "[form_hour(), payform_data()['hour'], formGetField('pay form', 'hour'), payform_is_valid()]";
  await arrive();
  for (const [acts, marked, answer] of [
    [[choose('8')], '8', '8'],
    [[turnTo('[8, 10]')], '8', '8'],
    [[comeBack('[8, 10]')], undefined, '8'],
    [[turnTo('[10, 11]')], '8', null],
    [[turnTo('[11, 12]'), choose('11')], '11', '11'],
    [[turnTo('[12]')], '11', null],
    [[comeBack('[12]'), arrive, choose('12'), comeBack('[8]')], undefined, null],
    [[choose('any')], 'any', 'any'],
    [[turnTo('[9]')], 'any', 'any'],
  ] as const) {
    for (const act of acts) await act();
    expect(document.querySelector('[aria-pressed=true]')?.textContent).toBe(marked);
    const tap = runTap(screen.context, `OUTPUT['seen'] = ${answers}`);
    await arrive();
    await tap;
    expect(scriptText(output.get('seen'))).toBe(`[${answer}, ${answer}, ${answer}, true]`);
    // The page's own script hears of it, too.
    expect(scriptText(state.get('told'))).toBe(`${answer}`);
  }
});

test('a choice out of lists within a list stays when all come anew; a tap waits once, then the customer reads why', async () => {
  const { held, letOneGo } = holdScripts();
  const hour = {
    type: 'SelectorItem',
    value: `\${_DATA}`,
    child: { type: 'DynamicText', data: `\${_DATA}` },
  };
  const doctor = { type: 'FutureView', loader: 'wait(); [8, 9]', child: hour };
  const loader = "[{free: stateGet('free')}]";
  const doctors = { type: 'FutureView', variableName: 'doctor', loader, child: doctor };
  const screen = await drawScreen(
    form({
      type: 'Selector',
      name: 'hour',
      multiple: false,
      onChange: "stateSet('told', form_hour())",
      child: { type: 'Controller', update: { keys: 'free' }, child: doctors },
    }),
  );
  const { state, output } = screen.context.data;
  const arrive = async () => {
    while (held.length) letOneGo();
    await screen.settle();
  };
  await arrive();
  await screen.tap('button');
  state.set('free', 2);
  await screen.settle();

  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const tap = runTap(screen.context, "OUTPUT['seen'] = [form_hour(), payform_is_valid()]");
  await vi.advanceTimersByTimeAsync(3000);
  await tap;
  vi.useRealTimers();
  expect(scriptText(output.get('seen'))).toBe('[null, false]');
  expect(document.querySelector('[role=alert]')?.textContent).toBe('SCREENS.LIST_LATE');

  await arrive();
  expect(document.querySelector('[aria-pressed=true]')?.textContent).toBe('8');
  expect(scriptText(state.get('told'))).toBe('8');
});

test('a field takes the focus when it is first shown, but not from one that is being typed in', async () => {
  const late = (key: string, child: object) => ({
    type: 'Controller',
    visibility: { when: `stateGet('${key}') == true` },
    child,
  });
  const screen = await drawScreen(
    form(
      field('a', { autofocus: true }),
      late('b', { type: 'Switch', name: 'b', autofocus: true }),
      late('c', field('c', { autofocus: true })),
    ),
  );
  const focused = () => [...document.querySelectorAll('input')].indexOf(document.activeElement as never);
  expect(focused()).toBe(0);
  for (const [key, expected] of [
    ['c', 0],
    ['b', 1],
  ] as const) {
    screen.context.data.state.set(key, true);
    await screen.settle();
    expect(focused()).toBe(expected);
    (document.activeElement as HTMLElement).blur();
  }
});

test('what is chosen stays the number that it was', async () => {
  const items = [3, 4].map((id) => ({ type: 'SelectorItem', value: `\${${id}}` }));
  const screen = await drawScreen(
    form({
      type: 'Selector',
      name: 's',
      multiple: true,
      initialValue: `\${[3]}`,
      child: { type: 'Row', children: items },
    }),
  );
  const marked = () =>
    Array.from(document.querySelectorAll('button'), (item) => item.getAttribute('aria-pressed'));
  expect(marked()).toEqual(['true', 'false']);
  await screen.tap('button + button');
  expect(run(screen, 'form_s()[0] + form_s()[1]')).toBe('7');
  await screen.tap('button');
  expect(marked()).toEqual(['false', 'true']);
});

test('what a list offers no longer is no answer, until it does again', async () => {
  const town = (name: string) => `[{key: '${name}', label: '${name}'}]`;
  const items = `\${if (stateGet('region') == 'north') ${town('Maun')} else ${town('Lobatse')}}`;
  const validator = { required: { value: true } };
  const screen = await drawScreen(stated(form({ type: 'Dropdown', name: 'town', items, validator })));
  run(screen, "form_set_town('Lobatse')");
  await screen.settle();
  const answers = () => run(screen, "[form_town(), formGetField('pay form', 'town'), payform_is_valid()]");
  expect(answers()).toBe('[Lobatse, Lobatse, true]');
  run(screen, "stateSet('region', 'north')");
  await screen.settle();
  expect(answers()).toBe('[null, null, false]');
  run(screen, "stateSet('region', 'south')");
  await screen.settle();
  expect(answers()).toBe('[Lobatse, Lobatse, true]');
});

const count = (name: string) => `stateSet('${name}', (stateGet('${name}') ?? 0) + 1)`;

test('a script that follows each build and causes the next one comes to rest', async () => {
  const screen = await drawScreen(
    stated(
      form(
        { type: 'Checkbox', name: 'a', onChange: count('runs') },
        field('b', { onChange: count('typed') }),
      ),
    ),
  );
  const { state } = screen.context.data;
  await pause(1200);
  const atRest = state.get('runs');
  await pause(600);
  expect(state.get('runs')).toBe(atRest);
  state.set('other', 1);
  await expect.poll(() => state.get('runs')).toBeGreaterThan(atRest as number);
});

const segment = (more: object = {}) => ({
  type: 'Segment',
  name: 's',
  buttons: ['x', 'y'].map((value) => ({ value, label: value })),
  onChange: count('told'),
  ...more,
});
const selector = (more: object = {}) => ({
  type: 'Selector',
  name: 's',
  multiple: false,
  child: { type: 'SelectorItem', value: 'y' },
  onChange: count('told'),
  ...more,
});

test.each([
  ['segments', segment({ initialValue: 'y' })],
  ['a selector', selector({ initialValue: 'y' })],
])('%s tell of the answer that they start with once', async (_name, choice) => {
  const screen = await drawScreen(stated(form(choice)));
  await pause(600);
  expect(screen.context.data.state.get('told')).toBe(1);
  expect(document.querySelector('[aria-pressed=true]')).not.toBeNull();
});

test('a step that comes back shows what was chosen, and is not read while it is away', async () => {
  const screen = await drawScreen(
    form({ type: 'Controller', visibility: { when: "stateGet('away') != true" }, child: segment() }),
  );
  const { state } = screen.context.data;
  await screen.tap('button + button');
  expect(run(screen, '[form_s(), payform_data()]')).toBe('[y, {s: y}]');
  state.set('away', true);
  await screen.settle();
  expect(run(screen, '[form_s(), form_is_valid_s(), payform_data()]')).toBe('[null, null, {}]');
  await pause(2);
  state.set('away', false);
  await screen.settle();
  expect(document.querySelector('[aria-pressed=true]')?.textContent).toBe('y');

  run(screen, "formReset('pay form')");
  await screen.settle();
  expect(document.querySelector('[aria-pressed=true]')).toBeNull();
  const told = state.get('told') as number;
  await screen.tap('button + button');
  expect(state.get('told')).toBe(told + 1);
});

test('a form that is emptied tells of it once, and one that is empty says nothing', async () => {
  const onChange = "stateSet('told', (stateGet('told') ?? 0) + 1)";
  const screen = await drawScreen({ ...form(field('a'), field('b')), onChange });
  run(screen, "formSetField('pay form', 'a', 'x')");
  run(screen, "formSetField('pay form', 'b', 'y')");
  await screen.settle();
  const told = screen.context.data.state.get('told') as number;
  for (const _ of [1, 2]) {
    run(screen, "formReset('pay form')");
    await screen.settle();
    expect(screen.context.data.state.get('told')).toBe(told + 1);
  }
});

test('the marked segment is the answer, also after a script has changed it', async () => {
  const screen = await drawScreen(form(segment({ initialValue: 'x' })));
  const marked = () => document.querySelector('[aria-pressed=true]')?.textContent;
  run(screen, "form_set_s('y')");
  await screen.settle();
  expect([marked(), run(screen, 'form_s()')]).toEqual(['y', 'y']);
  await screen.tap('button');
  expect([marked(), run(screen, 'form_s()')]).toEqual(['x', 'x']);
});

test('a box of three states goes round through all of them', async () => {
  const screen = await drawScreen(form({ type: 'Checkbox', name: 'a', tristate: true }));
  const seen: string[] = [];
  for (let tap = 0; tap < 4; tap++) {
    await screen.tap('input');
    seen.push(run(screen, 'form_a()'));
  }
  expect(seen).toEqual(['true', 'null', 'false', 'true']);
});

test('files that are sent are shown, also after their step has come back', async () => {
  const picker = { type: 'FilePicker', name: 'f', fileType: 'document', maxFiles: 2 };
  const screen = await drawScreen(
    form({ type: 'Controller', visibility: { when: "stateGet('away') != true" }, child: picker }),
  );
  const tiles = () => document.querySelectorAll('button').length;
  await expect.poll(tiles).toBe(1);
  run(screen, "form_set_f(['aGk='])");
  for (const away of [true, false]) {
    await screen.settle();
    screen.context.data.state.set('away', away);
  }
  // The file, what removes it, and the place of the next.
  await expect.poll(tiles).toBe(3);
  expect(run(screen, "[payform_data(), formGetField('pay form', 'f')]")).toBe('[{f: [aGk=]}, [aGk=]]');
});
