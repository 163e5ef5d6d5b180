/*
 * Checks the script language from outside, through the package's public functions. One table of
 * scripts runs through both evaluators, at once and asynchronously, and has to give the same
 * texts. The later groups cover where the two differ, chiefly in errors and pending results, then
 * the limits that stop a run, and what interpreters and simultaneous runs share. Tests of limits
 * replace the clock where real time would blur the result.
 */
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import {
  type AsyncScriptInterpreter,
  createInterpreter,
  createInterpreterFrom,
  createSubInterpreter,
  defineNative,
  EndlessScriptError,
  evalScript,
  forkAsyncInterpreter,
  type Interpreter,
  runScript,
  scriptText,
  stopInterpreter,
  unregisterNative,
} from '..';

/** What scripts give alike, run at once or asynchronously. */
const VALUES: [script: string, text: string][] = [
  // Integers and reals
  ['6 / 2', '3.0'],
  ['7 / 2', '3.5'],
  ['1 + 2.5', '3.5'],
  ['1.5 + 1.5', '3.0'],
  ['0.1 + 0.2', '0.30000000000000004'],
  ['2 * 3.5 - 7', '0.0'],
  ['9223372036854775807 + 1', '-9223372036854775808'],
  ['9007199254740991 + 2', '9007199254740993'],
  ['9007199254740993 - 9007199254740992', '1'],
  ['3037000500 * 3037000500', '-9223372036709301616'],
  ['-7 % 3', '2'],
  ['7 % -3', '1'],
  ['-7.5 % 2', '0.5'],
  ['0 * -5', '0'],
  ['-0.0', '-0.0'],
  ['-(3.0)', '-3.0'],
  ['1 == 1.0', 'true'],
  ['9007199254740993 == 9007199254740992.0', 'false'],
  ['2.0 >= 2', 'true'],
  // Texts
  ['"a" + 1', 'a1'],
  ['null + "x"', 'nullx'],
  ['"ab" * 3 + 2 * "c" + "d" * -1', 'abababcc'],
  ['"" + [1, 2.0, "b", null] + {a: [true], "b c": 1}', '[1, 2.0, b, null]{a: [true], b c: 1}'],
  ['l = [1]; l[0] = l; "" + l', '[[...]]'],
  ['"1" == 1', 'false'],
  // Truth and logic
  ['[!0, !0.0, !"", !null, ![], !{}, !"0"]', '[true, true, true, true, false, false, false]'],
  ['[x ?? 5, 0 ?? 5, 0 || "a", 1 && 0]', '[5, 0, true, false]'],
  ['hits = 0; false && hits = 1; true || hits = 1; hits', '0'],
  ['[1] == [1]', 'false'],
  ['a = [1]; b = a; a == b', 'true'],
  // Lists and maps
  [
    'l = [1, 2]; [l[1], l[1.0], l[2], l[-1], l["length"], "text"[0], x[0]]',
    '[2, null, null, null, null, null, null]',
  ],
  ['m = {a: 1, a: 2}; k = "b"; m[k] = 3; m[1] = "one"; m', '{a: 2, b: 3, 1: one}'],
  ['m = {["a" + 1]: 1, [2]: 2}; m', '{a1: 1, 2: 2}'],
  ['m = {}; m[1.0] = "x"; m[1]', 'x'],
  ['x = 5; x[0] = 1; x', '5'],
  // Scopes
  ['if (true) { y = 5; }\ny', 'null'],
  ['y = 0; if (true) { y = 5; }\ny', '5'],
  ['for i = 1 till 3 { last = i; }\n[i, last]', '[null, null]'],
  ['i = 10; for i = 1 till 3 { }\ni', '4'],
  ['if (true) { if (true) { y = 1; }\n y = [y]; z = y; z; }', '[null]'],
  // Loops
  ['x = for i = 1 till 3 i * i; x', '[1, 4, 9]'],
  ['x = for i = 3 till 1 down i; x', '[3, 2, 1]'],
  ['x = for i = 1 till 0 i; x', '[]'],
  ['x = for i = 0 till 1 with 0.5 i; x', '[0, 0.5, 1.0]'],
  ['x = for (k, v) in [[1, 2], [3, 4]] { k * v; }; x', '[2, 12]'],
  ['x = for i = 1 till 9 { if (i == 2) continue; if (i == 4) break; i; }; x', '[1, 3]'],
  ['x = for i = 1 till 3 { i == 2 && break; }; x', '[false, true, false]'],
  ['x = for i = 1 till 3 { null ?? break; }; x', '[]'],
  ['y = 1; for i in [1] { y = break; }\ny', '1'],
  ['n = 0; while n < 3 n = n + 1', 'null'],
  ['l = [1, 2]; for x in l { l[1] = 9; s = x; }\nl', '[1, 9]'],
  ['for i in [1, 2, 3] { while (true) { return i }\n }\n"never"', '1'],
  ['x = [if (true) { return 7 }\n]; 8', '7'],
  ['1; return 2; 3', '2'],
  ['', 'null'],
  // Calls
  ['nothing(1)', 'null'],
  ['type = 1; type("x")', 'String'],
  ['[fail(), 1]', '[null, 1]'],
  ['constructor', 'null'],
  ['[constructor("return 1"), __proto__(), hasOwnProperty("a")]', '[null, null, null]'],
  [
    'm = {}; [m["__proto__"], m["constructor"], [][("constructor")], host()["secret"]]',
    '[null, null, null, null]',
  ],
  ['__proto__ = 5; toString = 6; [__proto__, toString, valueOf]', '[5, 6, null]'],
];

/**
 * Generic, so that an asynchronous interpreter keeps its type and still fits runScript.
 */
function withNatives<Kind extends Interpreter>(interpreter: Kind): Kind {
  // Throws a plain error rather than a script's own, and still must cost only the value of the
  // call: "[fail(), 1]" gives [null, 1].
  interpreter.natives.set('fail', () => {
    throw new Error('A native that fails');
  });
  // Neither list nor map, so a script that indexes it must get null and not the 1.
  interpreter.natives.set('host', () => ({ secret: 1 }));
  return interpreter;
}

describe('at once', () => {
  test.each(VALUES)('%s gives %s', (script, text) => {
    // Compared as text, because only that tells a real from an integer: "6 / 2" has to give 3.0,
    // not 3. Each script gets a new interpreter, so no variable reaches the next row.
    expect(scriptText(evalScript(withNatives(createInterpreter()), script))).toBe(text);
  });
});

describe('asynchronously', () => {
  test.each(VALUES)('%s gives %s', async (script, text) => {
    expect(scriptText(await runScript(withNatives(createSubInterpreter()), script))).toBe(text);
  });
});

test('values come back as JavaScript knows them', () => {
  // Uses no scriptText, so it sees the values themselves: a map of the script is a Map, and small
  // integers are plain numbers.
  expect(evalScript(createInterpreter(), '[1, 2.5, "a", true, null, {a: [1]}]')).toEqual([
    1,
    2.5,
    'a',
    true,
    null,
    new Map([['a', [1]]]),
  ]);
});

/** An error ends an asynchronous run; at once, only the failing node has no value. */
describe('errors', () => {
  test.each([
    ['1 / 0', 'Invalid division by 0'],
    ['1 / 0.0', 'Invalid division by 0'],
    ['5 % 0', 'Invalid division by 0'],
    ['"1" < 2', 'Operation < not allowed no num value'],
    ['null - 1', 'Operation - not allowed no num value'],
    ['-"a"', 'Operation - not allowed no num value'],
    ['for a in {} { }', 'Can iterate non array object'],
    ['for (k, v) in [1] { }', 'Unable to make a tuple from non Array element'],
    ['for (k, v) in [[1]] { }', 'A pair needs two elements'],
    ['l = []; for l[0] = 1 till 2 { }', 'Unexpected identifer found'],
    ['for i = 1 till 2 with "a" { }', "Update value can't be non number"],
    ['for i = 1 till 2 { i = "a"; }', 'Cant update value'],
    ['l = [1]; l[1] = 2', 'No such position in the list'],
  ])('%s: %s', async (script, message) => {
    // The two kinds of run each have their own interpreter, so what the script assigned before it
    // failed can't help the second.
    await expect(runScript(createSubInterpreter(), script)).rejects.toThrow(message);
    const interpreter = createInterpreter();
    // The added line proves that the statement after the failed one still runs.
    expect(evalScript(interpreter, `${script}\n"goes on"`)).toBe('goes on');
  });

  test('a failed value is null and is stored as such', () => {
    // The failed division replaces the 1 in x instead of leaving it. In the second item null is
    // joined to 2 as text, hence "2null".
    expect(scriptText(evalScript(createInterpreter(), 'x = 1; x = 1 / 0; [x, 2 + 1 / 0]'))).toBe(
      '[null, 2null]',
    );
  });

  test('within a call they only cost its value', async () => {
    // As a statement, 1 / 0 would end this asynchronous run; as an argument it only reaches the
    // native as null.
    expect(await runScript(createSubInterpreter(), '"" + toString(1 / 0) + "!"')).toBe('null!');
  });
});

/**
 * For a length of 3: "v0 = 1; v1 = 1; v2 = 1".
 */
const manyVariables = (length: number) => Array.from({ length }, (_, index) => `v${index} = 1`).join('; ');

describe('a run that never ends, or hardly ever, is stopped', () => {
  // Few of these loop forever. The others hide their cost in nested runs, a backtracking pattern,
  // maps with 2 to the power of 60 paths, long texts or many variables. In the last, each new
  // variable is sought among all before it: 50,000 squared, halved, is 1.25 billion steps, at 200
  // steps a round 6.25 million rounds. Its block is essential, since variables of the outermost
  // scope are not in that chain.
  const scripts = [
    'while (true) { }',
    'for i = 1 till "3" { }',
    'x = "listMap([_IT, _IT], _IT)"; listMap([x, x], x)',
    'listMap([1], "while true 1")',
    'l = for i = 1 till 100 { i; }\nlistMap(l, "for i = 1 till 100000 { }")',
    'stringReplace("a" * 40 + "!", "(a+)+$", "")',
    'm = {}; for i = 1 till 60 m = {a: m, b: m}\nfind([m], m)',
    't = "a" * 20000000; l = for i = 1 till 1000 { t + i; }',
    'contains("a" * 29000000, "a" * 400000 + "b" + "a" * 400000)',
    `while (true) { ${manyVariables(8000)}; }`,
    `if (true) { ${manyVariables(50_000)}; }`,
  ];
  // The title is cut, as the last scripts are hundreds of thousands of characters long.
  test.each(scripts.map((script) => [script.slice(0, 80), script]))(
    '%s',
    async (_title, script) => {
      // Must be thrown even at once, where other errors become null.
      expect(() => evalScript(createInterpreter(), script)).toThrow(EndlessScriptError);
      await expect(runScript(createSubInterpreter(), script)).rejects.toThrow(EndlessScriptError);
    },
    60_000,
  );
});

/** A busy machine may need longer than a script is given: then only its rounds count. */
function stopClock(): void {
  // With the time standing still, no run seems to last at all.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(1);
  // Runs even if the test fails, so the next one gets the real clock back.
  onTestFinished(() => clock.mockRestore());
}

test('scripts that start each other without end are stopped together', { timeout: 60_000 }, async () => {
  // Stopped by the clock, the last of them would still run into the next test.
  stopClock();
  // All runs share this interpreter. None of them has a loop, so it is the chain of runs that has
  // to be counted.
  const interpreter = createSubInterpreter();
  // Resolved with the error of the run that is stopped; those before it end normally and leave it
  // open.
  const ends = new Promise((resolve) => {
    defineNative(
      interpreter,
      'changeState',
      () => void runScript(interpreter, 'changeState()').catch(resolve),
    );
  });
  // The native gives back no promise, so this first run ends without waiting for those it has
  // started.
  await runScript(interpreter, 'changeState()');
  expect(await ends).toBeInstanceOf(EndlessScriptError);
});

test('a long text may grow line by line', async () => {
  // 3200 rounds of 40 characters make 128,000. Each round copies the text so far, and that must
  // not pass for an endless script.
  const script = 't = ""; for i = 1 till 3200 t = t + "a" * 40\nlength(t)';
  expect(await runScript(createSubInterpreter(), script)).toBe(128_000);
});

test('what would have no end as a text is cut short, and is no JSON', () => {
  stopClock();
  // Each round puts the list into a new one twice, so sixty small lists stand for 2 to the power
  // of 60 when written out. The joined text is cut below ten million characters, while toJson and
  // the billion letters give null.
  const script =
    'l = []; for i = 1 till 60 l = [l, l]\n[length("" + l) < 10000000, toJson(l), "a" * 1000000000]';
  expect(evalScript(createInterpreter(), script)).toEqual([true, null, null]);
});

describe('a run may not keep the phone busy for long', () => {
  let now = 1;
  // Reads the variable at each call, so passSecond moves the clock on during a run. It isn't set
  // back between the tests, as only differences matter.
  beforeEach(() => vi.spyOn(performance, 'now').mockImplementation(() => now));
  afterEach(() => vi.restoreAllMocks());

  // Ten calls, so the whole run takes ten seconds by the replaced clock.
  const script = 'for i = 1 till 10 { work(); }\n"done"';
  const passSecond = () => {
    now += 1000;
  };

  test('with natives that take their time', async () => {
    const interpreter = createInterpreter();
    defineNative(interpreter, 'work', passSecond);
    expect(() => evalScript(interpreter, script)).toThrow(EndlessScriptError);
    // Shares the natives of the first interpreter, work included.
    await expect(runScript(createSubInterpreter(interpreter), script)).rejects.toThrow(EndlessScriptError);
  });

  test('but may wait as long as it likes', async () => {
    const interpreter = createSubInterpreter();
    // The same ten seconds pass, but while the run waits for the promise, and that time must not
    // count.
    defineNative(interpreter, 'work', () =>
      new Promise((resolve) => setTimeout(resolve, 5)).then(passSecond),
    );
    expect(await runScript(interpreter, script)).toBe('done');
  });
});

describe('interpreters', () => {
  test('variables stay for later scripts, those given included', () => {
    const interpreter = createInterpreter();
    // The variables can be given as a plain object or, as in the next line, as a Map. Both remain:
    // c is still 3 in the third script.
    evalScript(interpreter, 'a = INPUT["x"] + 1', { INPUT: new Map([['x', 1]]) });
    evalScript(interpreter, 'b = c', new Map([['c', 3]]));
    expect(evalScript(interpreter, '[a, b, c]')).toEqual([2, 3, 3]);
    expect(interpreter.variables.get('a')).toBe(2);
  });

  test('a native gets the arguments and the interpreter that calls', () => {
    const interpreter = createInterpreter();
    // The arguments come as one array, and the interpreter lets the native assign a variable that
    // the script then reads.
    defineNative(interpreter, 'put', ([value], caller) => caller.variables.set('seen', value));
    expect(evalScript(interpreter, 'put(4); seen')).toBe(4);
    unregisterNative(interpreter, 'put');
    // Once removed, the name is that of an unknown function: the call gives null, and seen keeps
    // the 0.
    expect(evalScript(interpreter, 'seen = 0; put(4); seen')).toBe(0);
  });

  test('a native answers through a variable of the block that calls it', async () => {
    const interpreter = createSubInterpreter();
    // The third argument is the scope of the call, so set finds the _RET_ that the block has made.
    // Through the interpreter it would assign the outer one, which must still be null at the end.
    defineNative(interpreter, 'ask', async (_, __, caller) => {
      await null;
      caller.set('_RET_', 'yes');
    });
    const script = 'if (true) { _RET_ = null; ask(); seen = [_RET_]; }\n[seen, _RET_]';
    // Assigning seen beforehand makes it the interpreter's, so that its value outlives the block.
    expect(await runScript(interpreter, `seen = 0; ${script}`)).toEqual([['yes'], null]);
  });

  test('those made from another know its variables and natives, and keep their own to themselves', () => {
    const page = createInterpreter();
    evalScript(page, 'a = 1');
    const item = createInterpreterFrom(page);
    defineNative(item, 'own', () => 'own');
    // The item reads a as 1 from the page, and its own assignment of 2 must not show there.
    expect(evalScript(item, 'b = a; a = 2; [a, b, own()]')).toEqual([2, 1, 'own']);
    expect(evalScript(page, '[a, b, own()]')).toEqual([1, null, null]);
  });

  test('what asks again and again ends with its page; what is nearly done is not cut off', async () => {
    const page = createInterpreter();
    defineNative(page, 'ask', () => new Promise((resolve) => setTimeout(resolve, 1)));
    const polling = runScript(forkAsyncInterpreter(page), 'while (true) ask()');
    // Has no loop, so it may finish its two waits although the page is closed.
    const finishing = runScript(forkAsyncInterpreter(page), 'ask(); ask(); "done"');
    // Reaches both runs because a fork keeps the life object of the interpreter it comes from.
    stopInterpreter(page);
    await expect(polling).rejects.toThrow('its page has closed');
    expect(await finishing).toBe('done');
  });

  test('a pending result is null at once, and is waited for by whoever reads its name asynchronously', async () => {
    const interpreter = createInterpreter();
    defineNative(interpreter, 'load', () => Promise.resolve('done'));
    expect(await runScript(createSubInterpreter(interpreter), 'x = load(); x + "!"')).toBe('done!');
    // A pending result counts as false in the condition and as null in the text. The assignment
    // also gives null, but x keeps the promise itself.
    const now = "[if (load()) 1 else 2, 'fee ' + load(), x = load(), '' + x]";
    expect(scriptText(evalScript(interpreter, now))).toBe('[2, fee null, null, null]');
    // The same x, now read asynchronously, is waited for and gives the text.
    expect(await runScript(createSubInterpreter(interpreter), 'x + "!"')).toBe('done!');
  });
});

describe('asynchronous runs', () => {
  /** Its native `wait(n)` gives n when the n-th of the steps comes. */
  function waitingInterpreter(): AsyncScriptInterpreter {
    const interpreter = createSubInterpreter();
    defineNative(interpreter, 'wait', async ([steps]) => {
      // Fifty turns of the microtask queue a step, without timers: wait(1) ends after 50 turns and
      // wait(3) after 150, so the order is the same in each run.
      for (let step = 0; step < Number(steps) * 50; step++) await null;
      return steps;
    });
    return interpreter;
  }

  test('arguments and items are started together, each with its own scopes', async () => {
    // Both loops name their variable a and wait at the same time. With a shared scope, one would
    // add the other's a after its wait; apart, they give 3 * 10 + 3 and 1 * 10 + 1, then 11 and
    // 22.
    const script = 'x = [for a in [3, 1] wait(a) * 10 + a, for a in [1, 2] wait(a) * 10 + a]; x';
    expect(scriptText(await runScript(waitingInterpreter(), script))).toBe('[[33, 11], [11, 22]]');

    const started: unknown[] = [];
    const interpreter = waitingInterpreter();
    defineNative(interpreter, 'start', async ([name]) => started.push(name));
    await runScript(interpreter, '[start("a"), wait(3), start("b")]');
    expect(started).toEqual(['a', 'b']);
  });

  test('two runs on one interpreter share its variables but not their loops', async () => {
    const interpreter = waitingInterpreter();
    // The wait in each round lets the two runs take turns, so a shared counter i would spoil both
    // lists.
    const run = (name: string, steps: number) =>
      runScript(interpreter, `${name} = for i = 1 till 3 { wait(${steps}); i; }\nother = "${name}"; ${name}`);
    expect(await Promise.all([run('a', 1), run('b', 2)])).toEqual([
      [1, 2, 3],
      [1, 2, 3],
    ]);
    // The run for b waits twice as long and so assigns other last. The counter belonged to the
    // loops, so i has no value here.
    expect(scriptText(await runScript(interpreter, '[a, b, other, i]'))).toBe(
      '[[1, 2, 3], [1, 2, 3], b, null]',
    );
  });
});
