import { afterEach, describe, expect, test, vi } from 'vitest';
import {
  connectScriptHost,
  createInterpreter,
  createSubInterpreter,
  defineNative,
  isSkippedScriptText,
  runScriptSafely,
  runScriptSafelyAsync,
  runWidgetScript,
} from '..';

const log = vi.fn();
connectScriptHost({ log });
afterEach(() => log.mockClear());

function pair() {
  const interpreter = createInterpreter();
  return { interpreter, asyncInterpreter: createSubInterpreter(interpreter) };
}

describe('texts that no one meant as a script come back, values go through', () => {
  test.each([
    [5, 5],
    [null, null],
    ['  ', '  '],
    ['<b>1 + 1</b> ', '<b>1 + 1</b> '],
    ['70 12 34', '70 12 34'],
    ['Bonjour', null],
    ['0123', 123],
    ['1 + 1', 2],
  ])('%j gives %j', async (value, expected) => {
    expect(runScriptSafely(value)).toBe(expected);
    expect(await runScriptSafelyAsync(value)).toBe(expected);
  });
});

test('a failure is logged', async () => {
  expect(runScriptSafely('1 +')).toBe('1 +');
  expect(await runScriptSafelyAsync('1 / 0')).toBeNull();
  expect(log.mock.calls.flat()).toEqual([
    expect.stringMatching(/^Exec ex: .*Invalid token eof\[\]/),
    expect.stringMatching(/^Exec ex: .*Invalid division by 0, .*at /s),
  ]);
});

test('the two interpreters of a page share its variables', async () => {
  const page = pair();
  expect(runScriptSafely('a = _value', page, { _value: 1 })).toBe(1);
  expect(await runScriptSafelyAsync('b = a + 1', page)).toBe(2);
  expect(runScriptSafely('b', page)).toBe(2);
});

test("a widget's script sees the page's variables and keeps its own", async () => {
  const page = pair();
  runScriptSafely('a = 1', page);
  const tell = vi.fn();
  defineNative(page.interpreter, 'tell', ([value]) => tell(value));
  await runWidgetScript(page, 'a = a + 1; tell(a); 1 / 0; tell(a)');
  expect(tell.mock.calls).toEqual([[2]]);
  expect(runScriptSafely('a', page)).toBe(1);
});

test('blank texts and markup are skipped', () => {
  expect([null, ' \n', 'a > ', '<p>'].every(isSkippedScriptText)).toBe(true);
  expect([5, false, 'a', '<fr>si'].some(isSkippedScriptText)).toBe(false);
});
