import { expect, test } from 'vitest';
import {
  createInterpreter,
  createSubInterpreter,
  EndlessScriptError,
  evalScript,
  runScript,
  ScriptError,
} from '.';
import { random } from './testing/random';

const PIECES = [
  ...'(){}[],:;=+-*/%<>!&|?.#$"\'\\\n 019aéx😀',
  ...[
    '==',
    '!=',
    '<=',
    '&&',
    '||',
    '??',
    '#*',
    '*#',
    '<fr>',
    '0x',
    '\\u00',
    '1.5',
    '"a"',
    ' x ',
    ' i ',
    'x = ',
  ],
  ...[
    'if ',
    ' else ',
    'for i = 1 till 3 ',
    'for x in ',
    'for (i, x) in ',
    'while ',
    ' in ',
    ' down ',
    ' with ',
  ],
  ...[
    'break',
    'continue',
    'return ',
    'true',
    'null',
    'listMap(',
    'find(',
    'toJson(',
    'constructor',
    '__proto__',
  ],
];

const PROGRAMS = [
  'x = [1, 2.5, "a"]; for i = 1 till 3 { if (i == 2) { x[0] = i; } else { continue; }\n x = x + i; }\nx',
  'm = {a: 1, [x]: {b: []}}; while (m["a"] < 5) { m["a"] = m["a"] + 1; }\nlistMap([m], "_IT[\'a\'] * 2")[0] ?? -1',
  '<fr>pour (i, x) dans [[1, 2], [3, 4]] { si (i > 1) couper; }\ntoJson(fromJson("[1, {}]")) # end',
];

function randomText(next: (bound: number) => number): string {
  return Array.from({ length: 1 + next(30) }, () => PIECES[next(PIECES.length)]).join('');
}

/** A working program with a few pieces cut out, doubled or put in. */
function brokenProgram(next: (bound: number) => number): string {
  let text = PROGRAMS[next(PROGRAMS.length)]!;
  for (let faults = 1 + next(3); faults > 0; faults--) {
    const start = next(text.length);
    const end = start + next(6);
    text = text.slice(0, start) + (next(2) ? PIECES[next(PIECES.length)] : '') + text.slice(end - next(6));
  }
  return text;
}

function expectDocumented(error: unknown, text: string): void {
  const isDocumented = error instanceof ScriptError || error instanceof EndlessScriptError;
  expect(isDocumented, `${error} came of ${JSON.stringify(text)}`).toBe(true);
}

test('whatever the text, nothing but the documented errors comes out', async () => {
  const next = random(7);
  let completed = 0;
  for (let count = 0; count < 3000; count++) {
    const text = count % 2 ? randomText(next) : brokenProgram(next);
    try {
      evalScript(createInterpreter(), text, null, false);
      completed++;
    } catch (error) {
      expectDocumented(error, text);
      continue;
    }
    await runScript(createSubInterpreter(), text, null, false).catch((error) =>
      expectDocumented(error, text),
    );
  }
  expect(completed).toBeGreaterThan(300);
}, 120_000);
