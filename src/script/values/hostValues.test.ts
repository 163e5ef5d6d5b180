import { expect, it } from 'vitest';
import { createInterpreter, evalScript, fromScript, toScript } from '..';

it('hands the app’s values to scripts and back', () => {
  const answer = JSON.parse('{"a": {"b": [1, 2.5, null]}, "__proto__": {"admin": true}}');
  const interpreter = createInterpreter();
  const read = (script: string) => evalScript(interpreter, script, { INPUT: toScript(answer) });
  expect(read('[INPUT["a"]["b"][1], INPUT["__proto__"]["admin"], INPUT["admin"]]')).toEqual([
    2.5,
    true,
    null,
  ]);

  const back = fromScript(
    read('{whole: 4 / 2, long: 9007199254740993, list: [{a: null}], ["__proto__"]: 1}'),
  );
  expect(JSON.stringify(back)).toBe(
    '{"whole":2,"long":"9007199254740993","list":[{"a":null}],"__proto__":1}',
  );
});

it('gives up what would have no end as a copy', () => {
  const endless = evalScript(createInterpreter(), 'l = []; for i = 1 till 60 l = [l, l]\nl');
  for (const copy of [fromScript, toScript]) expect(() => copy(endless)).toThrow('Too many');
});
