/*
 * Keeps the parser one token ahead of what it has consumed. Only `take` moves on, counting each
 * token as work; the other methods test the current token first.
 */
import type { ScriptLexer } from '../lexer/ScriptLexer';
import { raiseInvalidToken, type ScriptToken, type TokenKind } from '../lexer/ScriptToken';
import { countWork } from '../RunBudget';

/** The tokens of a script, with one token of look-ahead. */
export class TokenReader {
  current: ScriptToken;

  constructor(private readonly lexer: ScriptLexer) {
    this.current = lexer.nextToken();
  }

  is(...kinds: TokenKind[]): boolean {
    return kinds.includes(this.current.kind);
  }

  take(): ScriptToken {
    countWork();
    const taken = this.current;
    this.current = this.lexer.nextToken();
    return taken;
  }

  /** Takes the token if it is of that kind. */
  accept(kind: TokenKind): boolean {
    const isThere = this.is(kind);
    if (isThere) this.take();
    return isThere;
  }

  /**
   * Returns the token taken, so callers can use its lexeme and place.
   */
  expect(kind: TokenKind): ScriptToken {
    return this.is(kind) ? this.take() : this.refuse();
  }

  skip(...kinds: TokenKind[]): void {
    // Stops at the end of the text, as long as `eof` is not asked for.
    while (this.is(...kinds)) this.take();
  }

  refuse(): never {
    raiseInvalidToken(this.current);
  }
}
