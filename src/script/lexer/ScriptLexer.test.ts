import { expect, test } from 'vitest';
import { textOf } from '../values/textOf';
import { ScriptLexer } from './ScriptLexer';
import { raiseInvalidToken, type ScriptToken } from './ScriptToken';

function tokensOf(text: string): ScriptToken[] {
  const lexer = new ScriptLexer();
  lexer.setSource(text);
  const tokens: ScriptToken[] = [];
  for (let token = lexer.nextToken(); token.kind !== 'eof'; token = lexer.nextToken()) {
    tokens.push(token);
    if (token.kind === 'invalid') break;
  }
  return tokens;
}

const brief = (text: string) =>
  tokensOf(text)
    .map(({ kind, lexeme }) => `${kind}:${textOf(lexeme)}`)
    .join(' ');

test.each([
  ['a != b', 'id:a notEq:!= id:b'],
  ['x<=y>=z', 'id:x lessEq:<= id:y greatEq:>= id:z'],
  ['a&b', 'id:a invalid:&'],
  ['éa', 'invalid:é'],
  [
    '0x1F 0b101 0o17 07 1.5 2.0',
    'numberConst:31 numberConst:5 numberConst:15 numberConst:7 numberConst:1.5 numberConst:2.0',
  ],
  ['9223372036854775807', 'numberConst:9223372036854775807'],
  ['1. ', 'numberConst:1 invalid:.'],
  ['1e5', 'numberConst:1 id:e5'],
  [String.raw`"\u0041\x42\q\0\"\n"`, 'stringConst:ABq0"\n'],
  [`'it"s' "open`, 'stringConst:it"s stringConst:open'],
  ['a # note\nb', 'id:a eol:\n id:b'],
  ['a #* x * #\n *# b', 'id:a id:b'],
  ['<fr>si vrai sinon if', 'IF:if TRUE:true ELSE:else id:if'],
  ['<bm>nii foo', 'IF:if WHILE_TILL:while'],
  ['<FR>si if', 'id:si IF:if'],
])('%s is read as %s', (text, expected) => {
  expect(brief(text)).toBe(expected);
});

test.each([
  ['0x1.5', 'Invalid token id[x] at 1, 1\n'],
  ['0b2', 'Invalid number 0b2'],
  ['0x', 'Invalid number 0x'],
  ['9223372036854775808', 'Invalid number 9223372036854775808'],
  [String.raw`"\u00g1"`, String.raw`Invalid escape \u00g1`],
  ['< 3', 'Invalid token less[<] at 1, 1\n'],
  ['<fr si', 'Invalid token id[si] at 1, 5\n'],
])('%s is refused with %s', (text, message) => {
  expect(() => tokensOf(text)).toThrow(message);
});

test('tokens know where they stand', () => {
  const places = tokensOf('ab  12 "t" +\r\n  c if').map(
    ({ kind, line, column }) => `${kind} ${line}:${column}`,
  );
  expect(places).toEqual([
    'id 1:1',
    'numberConst 1:5',
    'stringConst 1:9',
    'plus 1:11',
    'eol 1:13',
    'eol 2:1',
    'id 3:3',
    'IF 3:5',
  ]);
  expect(() => raiseInvalidToken(tokensOf('a   +')[1]!)).toThrow('Invalid token plus[+] at 1, 2\n');
});
