/*
 * Defines what lexer and parser hand each other: a kind, a lexeme and a place, with the two ways
 * to put a token into words.
 */
import { ScriptError } from '../ScriptError';
import { textOf } from '../values/textOf';

/** The names appear in error messages as they stand here. */
export type TokenKind =
  | 'eof'
  | 'eol'
  | 'semi'
  | 'id'
  | 'numberConst'
  | 'stringConst'
  | 'invalid'
  | 'lparen'
  | 'rparen'
  | 'lbracket'
  | 'rbracket'
  | 'lbrace'
  | 'rbrace'
  | 'comma'
  | 'colon'
  | 'plus'
  | 'minus'
  | 'mult'
  | 'div'
  | 'mod'
  | 'less'
  | 'lessEq'
  | 'great'
  | 'greatEq'
  | 'equal'
  | 'eqeq'
  | 'not'
  | 'notEq'
  | 'and'
  | 'or'
  | 'nullity'
  | 'IF'
  | 'ELSE'
  | 'TRUE'
  | 'FALSE'
  | 'NULL'
  | 'FOR_LOOP'
  | 'WHILE_TILL'
  | 'WITH'
  | 'up'
  | 'down'
  | 'TILL'
  | 'IN'
  | 'BREAK'
  | 'CONTINUE'
  | 'RETURN';

/**
 * Both numbers count from 1.
 */
export interface Position {
  readonly line: number;
  readonly column: number;
}

/**
 * The kind decides the lexeme's type: a string for names and operators, but `true` itself for
 * `TRUE`.
 */
export interface ScriptToken extends Position {
  readonly kind: TokenKind;
  /** The text as written; for constants the value that they stand for. */
  readonly lexeme: unknown;
}

export function tokenText(token: ScriptToken): string {
  return `[${token.kind}, ${textOf(token.lexeme)}]`;
}

/**
 * It never returns, so callers need no branch after it, and the compiler narrows a token's kind
 * past the check.
 */
export function raiseInvalidToken({ kind, lexeme, line, column }: ScriptToken): never {
  throw new ScriptError(`Invalid token ${kind}[${textOf(lexeme)}] at ${line}, ${column}\n`);
}
