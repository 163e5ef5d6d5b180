import { describe, expect, test, vi } from 'vitest';
import {
  connectScriptHost,
  createInterpreter,
  defineNative,
  evalScript,
  registerBuiltin,
  scriptText,
} from '..';

vi.hoisted(() => {
  process.env.TZ = 'Africa/Gaborone';
});
connectScriptHost({ locale: () => 'fr-FR' });

/** The number's digits, whatever kind of blank stands between them. */
const plainBlanks = (text: string) => text.replace(/\s/g, ' ');

function evaluate(script: string): unknown {
  return evalScript(createInterpreter(), script);
}

type Cases = [script: string, text: string][];

const FAMILIES: Record<string, Cases> = {
  numbers: [
    ['[toInteger(-1.5), numberFloor(-1.5), numberCeil(-1.5), numberCeil(2)]', '[-1, -2, -1, 2]'],
    ['[numberRound(2.5), numberRound(-2.5), numberRound(0.49999999999999994)]', '[3, -3, 0]'],
    ['[toInteger(0.0 / 1), toInteger(mathSqrt(-1)), toInteger(-mathLog(0))]', '[0, null, null]'],
    ['toInteger(1000000000000000000000000.5)', '9223372036854775807'],
    ['[toReal(2), numberAbs(-2), numberAbs(-2.0)]', '[2.0, 2, 2.0]'],
    [
      '[toStringFixed(2, 2), toStringFixed(2.345, 1), toStringFixed(5, 0), toStringFixed(1, -1)]',
      '[2.00, 2.3, 5, null]',
    ],
    [
      '[numberClamp(5, 1, 3), numberClamp(0, 1, 3), numberClamp(2.0, 1, 3), numberClamp(1, 3, 2)]',
      '[3, 1, 2.0, null]',
    ],
    [
      '[mathPow(2, 10), mathPow(2, -1), mathPow(2.0, 3), mathPow(3, 64), mathPow(1, mathSqrt(-1))]',
      '[1024, 0.5, 8.0, 8733086111712066817, 1.0]',
    ],
    [
      '[min(1, 2.0), max(1, 1.0), min(0.0, -0.0), max(-0.0, 0.0), min(mathSqrt(-1), 1), min("1", 2)]',
      '[1, 1, -0.0, 0.0, NaN, null]',
    ],
    [
      '[isNaN(mathSqrt(-1)), isInfinite(mathLog(0)), isNaN(1), mathCos(0), mathAtan2(0, 1)]',
      '[true, true, false, 1.0, 0.0]',
    ],
    ['[!mathSqrt(-1), numberFloor("2")]', '[false, null]'],
  ],
  time: [
    ['[timeInHours(3723000), timeInHours(3723000, "h")]', '[01:02:03, 01h02h03]'],
    ['[timeInMinutes(125000), timeInMinutes(6000000), timeInMinutes(60000)]', '[02:05, 100:00, 01:00]'],
    ['[timeInDays(90000000), timeInDays(-1000)]', '[01:00:00, 23:59:59]'],
    [
      '[timeInSeconds(999), timeInSeconds(-5000), timeInSeconds(1.5), timeInMillis(1.5)]',
      '[00, 00, null, 1.5]',
    ],
  ],
  values: [
    [
      '[isString("a"), isNumber(1.0), isBoolean(0), isArray([]), isMap({}), isMap()]',
      '[true, true, false, true, true, false]',
    ],
    [
      '[type([]), type({}), type("a"), type(1.5), type(true), type(null), type()]',
      '[List, Map, String, Number, Boolean, Object, ]',
    ],
    ['[length([1]), length({a: 1}), length("abc"), length(5), length()]', '[1, 1, 3, 0, 0]'],
    [
      '[contains([1], 1.0), contains({a: 1}, "a"), contains("abc", "bc"), contains(5, 5), contains([1])]',
      '[true, true, true, false, false]',
    ],
    ['[indexOf("abc", "c"), indexOf([1, 2], 2.0), indexOf([1], 3), indexOf(42, 4)]', '[2, 1, -1, 42]'],
    ['l = [1, 2]; [reverse("abc"), reverse(l), l, reverse(5)]', '[cba, [2, 1], [1, 2], 5]'],
    [
      '[randomInt(6), randomInt(1, 0), randomInt(1, 1.5), randomInt(9, 1), isBoolean(randomBool())]',
      '[null, null, null, 0, true]',
    ],
  ],
  lists: [
    ['find([{id: 1}, {id: 2, b: 3}], {id: 2})', '{id: 2, b: 3}'],
    ['find([1, 5, 7], "_IT > 3")', '5'],
    ['listFilter([1, 5, 7], "_IT > 3")', '[5, 7]'],
    [
      '[find(["x", "abc"], "abc"), find(["x", "red car"], "red car"), find(["x", "<b>"], "<b>")]',
      '[abc, red car, <b>]',
    ],
    [
      '[find(["71000001", "71000002"], "71000002"), listFilter(["71000001"], "71000001"), listMap([1], "0")]',
      '[71000002, [71000001], [0]]',
    ],
    ['[find([null], null), find(5, 5), find([1]), find([1], "_IT + 1")]', '[null, null, false, null]'],
    [
      '[listFilter([[1, 2], [3]], [1, 2]), listFilter([1, 1.0, 2], 1), listFilter([1])]',
      '[[[1, 2]], [1, 1.0], []]',
    ],
    [
      '[listFilter([1], "null"), listFilter([{a: {b: 1, c: 2}}, {}], {a: {b: 1}})]',
      '[null, [{a: {b: 1, c: 2}}]]',
    ],
    ['[listMap([1, 2], "_IT * 2"), listMap([1, 2], 5), listMap([1])]', '[[2, 4], [null, null], []]'],
    ['listMap([{a: 5}], "[map(), list()]")', '[[{}, []]]'],
    ['x = 7; y = for i in listMap([1], "[x, _IT]") i; y', '[[null, 1]]'],
    [
      'l = [1, 2, 3]; [listShuffle(l), length(l), contains(l, 3), listJoin([1, 2.0, null], "-")]',
      '[null, 3, true, 1-2.0-null]',
    ],
  ],
  strings: [
    ['[toString(null), toString(), convertToString(null), convertToString(1.0)]', '[null, , null, 1.0]'],
    [
      '[stringToLowerCase("ÉA"), stringToUpperCase("é"), stringToUpperCase(), stringToUpperCase(1)]',
      '[éa, É, , null]',
    ],
    [
      '[stringSplit("a,b", ","), stringStartsWith("abc", "ab"), stringEndsWith("abc", "ab")]',
      '[[a, b], true, false]',
    ],
    [
      '[stringMask("abcdefgh", 2, " "), stringMask("abcde", 2, "-"), stringMask("abc", 0, "-")]',
      '[ab cd ef gh, ab-cd-e, abc]',
    ],
    [String.raw`stringReplace("2024-01-31", "(\\d+)-(\\d+)-(\\d+)", "$3/$2/$1")`, '31/01/2024'],
    [String.raw`stringReplace("a1 b", "([a-z])(\\d)?", "$2-$1 $1x <$0>")`, '1-a $1x <a1> -b $1x <b>'],
    [
      '[stringReplace("a$&b", "(.+)", "[$1]"), stringReplace("x", "(", "y"), stringReplace(12, "1", "")]',
      '[[a$&b], x, 2]',
    ],
    [
      '[stringPaddingLeft("5", 3, "ab"), stringPaddingLeft(5, 3, "0"), stringPaddingRight("abc", 2), stringPaddingRight("a", 2) + "|"]',
      '[abab5, 005, abc, a |]',
    ],
    ['[stringTrim(" a "), stringTrimLeft(" a ") + "|", stringTrimRight(" a ")]', '[a, a |,  a]'],
    [
      '[substring("abc", 1, null), substring("abc", 0, 2), substring("abc", 1), substring("abc", 2, 1), substring("abc", 1, 9)]',
      '[bc, ab, null, null, null]',
    ],
    [
      '[toNumber(" 12 "), toNumber("1.0"), toNumber("-1.5e2"), toNumber("abc"), toNumber(), toNumber(null), toNumber(true)]',
      '[12, 1.0, -150.0, 0, 0, null, 0]',
    ],
    [
      '[toCurrency(1500, "XOF"), toCurrency(1500.5, "XOF", "en-US", 1), toCurrency("1500", "BWP", "en_US")]',
      '[1 500 F CFA, F CFA 1,500.5, P 1,500.00]',
    ],
    ['[toCurrency("abc", "XOF"), toCurrency(1, "nothing"), toCurrency()]', '[, , ]'],
    ['toNumber("1" * 500000 + "x")', '0'],
    [String.raw`stringReplace("<i>" + "ab\n" * 5000 + "</i>c", "<i>(.|\n)*?</i>", "")`, 'c'],
    ['stringSplit("a" * 20000000, "")', 'null'],
  ],
  dates: [
    [
      '[dateFormat("2024-03-05T10:00:00", "dd/MM/yyyy"), dateFormat("hello"), dateFormat(null)]',
      '[05/03/2024, hello, null]',
    ],
    ['dateFormat("2024-03-05", "EEEE d MMMM yy, h:mm a")', 'mardi 5 mars 24, 12:00 AM'],
    [
      `dateFormat("2024-03-05 17:04:09.05", "MMM EEE yyyy-MM-ddTHH:mm:ss.SSS 'o''clock'", "en_GB")`,
      "Mar Tue 2024-03-05T17:04:09.050 o'clock",
    ],
    ['dateFormat(9000000000000000)', 'null'],
    ['dateParse("2024-03-05 10:00:00")', '2024-03-05 10:00:00.000'],
    ['dateParse("20240305", "yyyyMMdd")', '2024-03-05 00:00:00.000'],
    ['dateParse("30/02/2024 2:07 pm", "dd/MM/yyyy h:mm a")', '2024-03-01 14:07:00.000'],
    ['dateParse("5 août 2024", "d MMMM yyyy")', '2024-08-05 00:00:00.000'],
    ['dateParse("mar.-5/3/24", "EEE-d/M/yy")', '2024-03-05 00:00:00.000'],
    [
      `dateFormat(dateParse("2024-03-05T10:00:12.5+0000", "yyyy-MM-dd'T'HH:mm:ss.SZ"), "HH:mm:ss.SSSZ")`,
      '10:00:12.500+0200',
    ],
    ['[dateParse("05/03/2024"), dateParse(null), dateParse("999999", "yyyy")]', '[null, null, null]'],
    ['dateFormat("999999-01-01")', '999999-01-01'],
    ['dateParse("a" * 40, "EEEEEccccc" * 20)', 'null'],
  ],
  codecs: [
    [
      'm = {a: 1}; [fromJson(m) == m, fromJson(), fromJson("{a}"), fromJson("1 2"), fromJson("[1,]")]',
      '[true, null, null, null, null]',
    ],
    [
      `fromJson('{"b": [1, 1.0, 1e2, -0.5], "2": null, "1": {"é": "\\\\u00e9\\\\n"}, "id": 9007199254740993}')`,
      '{b: [1, 1.0, 100.0, -0.5], 2: null, 1: {é: é\n}, id: 9007199254740993}',
    ],
    [
      'toJson({b: [1, 1.0, true, null], "a\\"": {}, id: 9007199254740993})',
      String.raw`{"b":[1,1.0,true,null],"a\"":{},"id":9007199254740993}`,
    ],
    ['toJson([dateParse("2024-02-29", "yyyy-MM-dd")])', '["2024-02-29T00:00:00.000"]'],
    ['m = {}; m[1] = 2; [toJson(m), toJson(mathSqrt(-1)), toJson(host())]', '[null, null, null]'],
    [
      '[toB64("é"), toB64("é", "utf8"), toB64("é", "ascii"), toB64([104, 105], null), toB64([104]), toB64([300], null)]',
      '[w6k=, w6k=, null, aGk=, null, null]',
    ],
    [
      '[fromB64("aGk="), fromB64("w6k=", "ascii"), fromB64("aGk=", null), fromB64("/w=="), fromB64("?"), fromB64("aGk")]',
      '[hi, null, [104, 105], null, null, null]',
    ],
    ['[md5(""), md5(null), md5(1)]', '[d41d8cd98f00b204e9800998ecf8427e, null, null]'],
    [
      '[encodeUriComponent("a/b?c=d e"), encodeUri("a/b?c=d e"), decodeUri("%2F+%C3%A9"), decodeUriComponent("%")]',
      '[a%2Fb%3Fc%3Dd%20e, a/b?c=d%20e, /+é, null]',
    ],
  ],
};

for (const [family, cases] of Object.entries(FAMILIES)) {
  describe(family, () => {
    test.each(cases)('%s', (script, text) => {
      const interpreter = createInterpreter();
      defineNative(interpreter, 'host', () => ({ secret: 1 }));
      expect(plainBlanks(scriptText(evalScript(interpreter, script)))).toBe(plainBlanks(text));
    });
  });
}

test('dates are real dates', () => {
  expect(evaluate('now()')).toBeInstanceOf(Date);
  expect(evaluate('dateParse("2024-03-05 10:00:00")')).toEqual(new Date(2024, 2, 5, 10));
  expect(evaluate('dateFormat(0)')).toBe(scriptText(new Date(0)).slice(0, 19));
  expect(Math.abs((evaluate('currentMillis()') as number) - Date.now())).toBeLessThan(5000);
  expect(evaluate('dateFormat("2024-03-05T10:00:00+02:00")')).toBe(
    scriptText(new Date(Date.UTC(2024, 2, 5, 8))).slice(0, 19),
  );
});

test('a text that a customer has typed reaches only pure built-ins', () => {
  const calls: string[] = [];
  registerBuiltin('wipe', () => calls.push('wipe'));
  registerBuiltin('shout', ([text]) => `${text}!`, { pure: true });
  expect(
    scriptText(
      evaluate('[find(["wipe()"], "wipe()"), listMap([1], "wipe()"), listMap(["a"], "shout(_IT)")]'),
    ),
  ).toBe('[wipe(), [null], [a!]]');
  expect(calls).toEqual([]);
  evaluate('wipe()');
  expect(calls).toEqual(['wipe']);
});
