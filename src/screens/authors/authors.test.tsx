// @vitest-environment happy-dom
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { registerBuiltin } from '../../script';
import { drawScreen } from '../testing/drawScreen';
import { criticizeScripts } from './criticizeScripts';

// Gives a promise, for the case "'fee ' + later()": the data of a DynamicText is computed while
// drawing and can't wait for it.
registerBuiltin('later', async () => 1);
beforeAll(criticizeScripts);
// Puts console.warn back, so that the next test's spy starts with no calls.
afterEach(() => vi.restoreAllMocks());

/**
 * The backslash keeps the first dollar sign as text: computed('a') gives the data "${a}", which
 * the screen computes, not this file.
 */
const computed = (script: string) => ({ type: 'DynamicText', data: `\${${script}}` });
const box = (look: object) => ({ type: 'Container', ...look });
/**
 * The name is there because a TextField without one earns a warning itself, and each case allows
 * just one.
 */
const field = (validator: object) => ({ type: 'TextField', name: 'a', validator });
/**
 * The same name may come twice, as in form('a', 'a'). Without names the column is empty, and the
 * last test puts its own child in its place.
 */
const form = (...names: string[]) => ({
  type: 'Form',
  id: 'f',
  child: { type: 'Column', children: names.map((name) => ({ type: 'TextField', name })) },
});

test.each([
  [{ type: 'Colum' }, 'TEST › Colum: there is no such element'],
  [{ type: 'TextField', hint: 'x' }, 'TEST › TextField.name: An attribute is missing'],
  [{ type: 'Text', data: '', stile: {} }, 'TEST › Text.stile: it knows no such attribute'],
  [computed('lenght([])'), 'TEST › DynamicText.data, line 1: there is no function "lenght"'],
  [computed('a = 1\n a < "b"'), 'TEST › DynamicText.data, line 2: "<" takes numbers only\n    a < "b"'],
  [
    box({ click_event: 'a = 1\nif (a) { 1; }\nelse 2' }),
    'TEST › Container.click_event, line 3: "else" can\'t stand here',
  ],
  [
    field({ expr: { value: 'let a', message: '%%' } }),
    'TEST › TextField.expr, line 1: "a" can\'t stand here',
  ],
  [box({ click_event: 'n = 1\nn++' }), "line 2: the end of the script can't stand here"],
  [box({ click_event: 'a = 2\nif (a = 1) back()' }), 'line 2: "=" sets a name; write "==" to compare'],
  [
    box({ click_event: `a = 'it\\'s' # isn't\nb = "a` }),
    'line 2: a text that begins here has no second quote\n    b = "a',
  ],
  [box({ click_event: "toast('a)" }), 'line 1: a text that begins here has no second quote'],
  [computed('if (1) { 2 }'), 'line 1: "}" can\'t stand here; the last statement before it may lack its ";"'],
  [computed("substring('a')"), 'line 1: substring has failed: '],
  [
    computed("listMap([1], '_IT - null')"),
    'DynamicText.data, line 1: "-" takes numbers only\n    _IT - null',
  ],
  [
    computed("'fee ' + later()"),
    `TEST › DynamicText.data, line 1: "later" takes its time, and this script can't wait`,
  ],
  [computed('if (1) { a = 5; }\na'), 'line 2: "a" ends with the { } that names it; name it before'],
  [{ type: 'Text', data: '%TITLE' }, 'TEST › Text.data: there is no text "TITLE"'],
  [computed("'for ' + nme"), 'TEST › DynamicText.data, line 1: nothing has set "nme"'],
  [box({ color: 'red' }), 'TEST › Container.color: "red" is no colour'],
  [
    box({ shape: { side: { color: '#000' } } }),
    'TEST › Container.shape.side: it does nothing without "style"',
  ],
  [
    { type: 'Row', children: [], mainAxisAlignment: 'between' },
    'Row.mainAxisAlignment: "between" is none of "start"',
  ],
  [
    { type: 'Text', data: '', style: { size: 30 } },
    'Text.style.size: there is no such name; it may be color',
  ],
  [
    field({ requierd: { value: true } }),
    'TextField.validator.requierd: there is no such name; it may be required',
  ],
  [field({ minLength: 3 }), 'TEST › TextField.validator.minLength: write {"value": 3}'],
  [
    { type: 'Stated', child: computed("stateSet('all', []); ''") },
    'TEST › DynamicText: it changes "all" each time it is drawn',
  ],
  [form('a', 'a'), 'TEST › a: two fields of a form have this name'],
  [form(`a\${1}`), `TEST › a\${1}: the name of a field is never computed`],
  [
    { type: 'ZButton', text: '', click_event: 'x = 1\ny = 1 - null' },
    'ZButton.click_event, line 2: "-" takes',
  ],
])('the author of %j reads: %s', async (node, expected) => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const screen = await drawScreen(node);
  // The button's script can be read without fault and fails only when it runs, at 1 - null on its
  // second line. The click_event faults of the Containers are told without a tap.
  if (node.type === 'ZButton') await screen.tap('button');
  // Flattened, the calls must come to one text: a second warning, or a second argument to the
  // first, fails the case.
  expect(warned.mock.calls.flat()).toEqual([expect.stringContaining(expected)]);
  expect(screen.text).not.toContain('[object');
});

test('a step that takes over the name of another, and functions of fields that are still to come, are no faults, nor names that may be missing', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Takes the column out of form('a') without its Form, so that both steps put their field "a"
  // into the one form around them.
  const step = (when: string) => ({ type: 'Controller', visibility: { when }, child: form('a').child });
  // The conditions are opposites: while "on" is unset the first step shows, and setting it to true
  // swaps the two.
  const steps = {
    type: 'Column',
    children: [step("stateGet('on') != true"), step("stateGet('on') == true")],
  };
  // The first text calls functions of a form that comes later in the column. A name compared with
  // null or followed by ?? may be unset. b is named before the braces, so it may be read after
  // them, and c is named anew outside its loop before it is used again.
  const screen = await drawScreen({
    type: 'Column',
    children: [
      computed("'' + form_a() + f_is_valid()"),
      computed("if (nobody != null) nobody else somebody ?? ''"),
      { type: 'Row', children: [], crossAxisAlignment: 'baseline', textBaseline: 'alphabetic' },
      computed('b = 0; if (1) { b = 5; }\nfor i in [1] { c = i; }\nc = b; for c in [b] c'),
      { ...form(), child: steps },
    ],
  });
  screen.context.data.state.set('on', true);
  await screen.settle();
  // Checked after the swap has settled, so it covers the first drawing and the change of step
  // alike.
  expect(warned.mock.calls).toEqual([]);
});
