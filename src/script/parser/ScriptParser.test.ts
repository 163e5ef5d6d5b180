/*
 * Checks the parser through its cached entry point, so lexer, parser, nesting limit and cache are
 * tested together. Tables of short scripts show how operators group, what is accepted as how many
 * top-level statements, and what is refused with which message. The last tests look at loop nodes,
 * the cache and the diagnostic text.
 */
import { describe, expect, test } from 'vitest';
import { nodeText } from './nodeText';
import { parseScriptCached } from './parseScriptCached';
import type { SyntaxNode } from './SyntaxNode';

/** With all operators in parentheses, so that the grouping shows. */
function grouping(node: SyntaxNode): string {
  // Other kinds fall through to `nodeText`, which shows only the number of a call's arguments;
  // hence `f(...1)` in the table below.
  if (node.kind === 'binary' || node.kind === 'logical') {
    return `(${grouping(node.left)} ${node.operator.lexeme} ${grouping(node.right)})`;
  }
  if (node.kind === 'unary') return `(${node.operator.lexeme}${grouping(node.operand)})`;
  if (node.kind === 'assign') return `${grouping(node.target)} = ${grouping(node.value)}`;
  return nodeText(node);
}

// The logical rows show grouping to the right without ranks: `a && b || c` keeps `b || c`
// together.
test.each([
  ['2 + 3 * 4', '(2 + (3 * 4))'],
  ['1 - 2 - 3', '((1 - 2) - 3)'],
  ['1 + 2 * 3 % 4 - 5', '((1 + ((2 * 3) % 4)) - 5)'],
  ['1 < 2 == true', '((1 < 2) == true)'],
  ['a || b && c', '(a || (b && c))'],
  ['a && b || c', '(a && (b || c))'],
  ['a && b = 1', '(a && b = 1)'],
  ['a = b = c || d', 'a = b = (c || d)'],
  ['-a[0] + !f(x)[1]', '((-a[0]) + (!f(...1)[1]))'],
])('%s groups as %s', (text, expected) => {
  expect(parseScriptCached(text).statements.map(grouping)).toEqual([expected]);
});

// The number is the count of top-level statements, so an `if` with its whole `else` chain counts
// as 1.
describe('accepted', () => {
  test.each([
    ['', 0],
    ['\n\n', 0],
    ['x = 1; y = 2', 2],
    ['if (a) { b = 1; }', 1],
    ['if (a) b = 1 else b = 2', 1],
    ['if a { b = 1; } else if (c) { b = 2; } else { b = 3; }', 1],
    ['while (a) { return 1 }', 1],
    ['while (a) && b { }', 1],
    ['for x in list { if (x) break; }', 1],
    ['for (k, v) in pairs { }\nx', 2],
    ['if (a) { b = 1; } }', 1],
    ['if (a) { while (b) { return 5 }\n }', 1],
    ['[1, 2, ]', 1],
    ['f(\n1,\n2\n)', 1],
    ['{ a: 1, "b": 2, [k]: 3, }', 1],
  ])('%s', (text, statements) => {
    expect(parseScriptCached(text).statements).toHaveLength(statements);
  });
});

// A message here need only be part of the real one, so some rows leave out the position. In `if
// (a) { b = 1 }` the brace is the 16th character, but operators are placed where the blanks before
// them begin, hence column 15.
describe('refused', () => {
  test.each([
    ['x = 1 y = 2', 'Invalid token id[y] at 1, 7'],
    ['if (a) { b = 1 }', 'Invalid token rbrace[}] at 1, 15'],
    ['if (a) { b = 1; }\nelse { }', 'Invalid token ELSE[else] at 2, 1'],
    ['if (a) && b { }', 'Invalid token and[&&]'],
    ['if (a) return 1', 'Invalid token RETURN[return] at 1, 8'],
    ['if (a) { while (b) { return 5 } }', 'Invalid token eof[]'],
    ['return', 'Invalid token eof[]'],
    [';', 'Invalid token eof[] at 1, 2'],
    ['break', 'Invalid token BREAK[break] at 1, 1'],
    ['for x in list { if (x) break }', 'Invalid token rbrace[}]'],
    ['f(1, )', 'Invalid token rparen[)]'],
    ['f(x)(y)', 'Invalid token eof[]'],
    ['a[0](x)', 'Invalid token lparen[(]'],
    ['1 = 2', 'Unexpected token'],
    ['x = { 5: 1 }', 'Unexpected token [numberConst, 5]'],
    ['{ b = 1 }', 'Invalid token equal[=]'],
    ['("a" & 1)', 'Invalid token invalid[&]'],
  ])('%s', (text, message) => {
    expect(() => parseScriptCached(text)).toThrow(message);
  });
});

// Most pieces make the parser call itself deeper and deeper. `1+` is read in a loop instead, but
// its tree still grows 20,000 levels deep on the left.
test.each(['(', '1+', '!', 'a=', 'a&&', 'if a 1 else '])('"%s" without end is refused', (piece) => {
  expect(() => parseScriptCached(`${piece.repeat(20_000)}1`)).toThrow('Script nested too deeply');
});

test('a loop knows its bounds, direction and step', () => {
  const [loop, expression] = parseScriptCached(
    'for i = 1 till 10 with 2 { }\nx = for i = 9 till 1 down i',
  ).statements;
  // The first loop is a statement and collects nothing; the second is an assigned value, so it
  // collects, and it gets the step 1 as none is written.
  expect(loop).toMatchObject({ kind: 'forRange', direction: 'up', step: { value: 2 }, collects: false });
  expect(expression).toMatchObject({ value: { direction: 'down', step: { value: 1 }, collects: true } });
});

test('the cache keeps each text apart, and is left alone on request', () => {
  // These two have the same 32-bit hash code in many languages.
  const program = parseScriptCached('Aa');
  expect(parseScriptCached('Aa')).toBe(program);
  expect(parseScriptCached('BB')).not.toBe(program);
  // Without the cache nothing is stored either, so the next line still finds the first program.
  expect(parseScriptCached('Aa', false)).not.toBe(program);
  expect(parseScriptCached('Aa')).toBe(program);
});

test('scripts that make ever new texts do not fill the cache', () => {
  const program = parseScriptCached('kept');
  // Each text has 1,000,002 characters. The second takes the count past the limit of 2,000,000,
  // which empties the cache, `kept` included.
  for (const digit of [1, 2, 3]) parseScriptCached(`${digit} ${'#'.repeat(1_000_000)}`);
  expect(parseScriptCached('kept')).not.toBe(program);
});

test('nodes have a short text for diagnostics', () => {
  const text = 'if (a < 1) { b[0] = f(1, 2); } else [1]';
  expect(nodeText(parseScriptCached(text).statements[0]!)).toBe(
    'if a [less, <] 1 {\nb[0] = f(...2)} else [...] ',
  );
});
