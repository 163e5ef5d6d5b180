/*
 * Turns the lexer's tokens into a syntax tree, looking only at the current token to choose a rule.
 * Statements come first, then expressions through logical operators, binary operators by
 * precedence, postfix calls and indexes, and primaries, which lead back to expressions. Two fields
 * carry context across these calls: the number of open loops, which decides whether a jump is
 * allowed, and whether the current block assigns a name. Anything unexpected ends the parse with
 * an error; there is no recovery.
 */
import type { ScriptLexer } from '../lexer/ScriptLexer';
import { type Position, type ScriptToken, type TokenKind, tokenText } from '../lexer/ScriptToken';
import { ScriptError } from '../ScriptError';
import type {
  AssignNode,
  BlockNode,
  ForEachNode,
  ForRangeNode,
  IdentifierNode,
  IfNode,
  ListNode,
  MapEntryNode,
  MapNode,
  PairTarget,
  ProgramNode,
  ReturnNode,
  SyntaxNode,
  WhileNode,
} from './SyntaxNode';
import { TokenReader } from './TokenReader';

/**
 * Only the order of the numbers counts, and all lie above 0, the level at which an expression
 * starts. Kinds not listed, such as `and` or `equal`, give -1 and so end a run of binary
 * operators.
 */
const PRECEDENCES = new Map<TokenKind, number>([
  ['eqeq', 10],
  ['notEq', 10],
  ['less', 10],
  ['lessEq', 10],
  ['great', 10],
  ['greatEq', 10],
  ['plus', 20],
  ['minus', 20],
  ['mult', 40],
  ['div', 40],
  ['mod', 40],
]);

/**
 * A rule is called while the token that chose it is still current, so it must take that token
 * itself.
 */
type Rule = (parser: ScriptParser) => SyntaxNode;

/** Reads the grammar by recursive descent; the methods follow it from the program down to the names. */
export class ScriptParser {
  /**
   * Loops begun here do not collect. `RETURN` is in this table alone, so `if (a) return 1` is
   * refused while `if (a) { return 1 }` is read.
   */
  private static readonly statements = new Map<TokenKind, Rule>([
    ['WHILE_TILL', (parser) => parser.parseWhile(false)],
    ['FOR_LOOP', (parser) => parser.parseFor(false)],
    ['BREAK', (parser) => parser.parseJump()],
    ['CONTINUE', (parser) => parser.parseJump()],
    ['RETURN', (parser) => parser.parseReturn()],
  ]);

  /**
   * A kind that is not listed must be a name. Jumps are here too, so that `if (x) break;` works
   * without braces.
   */
  private static readonly primaries = new Map<TokenKind, Rule>([
    ['numberConst', (parser) => parser.parseLiteral()],
    ['stringConst', (parser) => parser.parseLiteral()],
    ['TRUE', (parser) => parser.parseLiteral()],
    ['FALSE', (parser) => parser.parseLiteral()],
    ['NULL', (parser) => parser.parseLiteral()],
    ['lparen', (parser) => parser.parseGroup()],
    ['lbracket', (parser) => parser.parseList()],
    ['lbrace', (parser) => parser.parseMap()],
    ['IF', (parser) => parser.parseIf()],
    ['not', (parser) => parser.parseUnary()],
    ['plus', (parser) => parser.parseUnary()],
    ['minus', (parser) => parser.parseUnary()],
    ['WHILE_TILL', (parser) => parser.parseWhile(true)],
    ['FOR_LOOP', (parser) => parser.parseFor(true)],
    ['BREAK', (parser) => parser.parseJump()],
    ['CONTINUE', (parser) => parser.parseJump()],
  ]);

  private readonly tokens: TokenReader;
  private openLoops = 0;
  /** Whether the innermost open block has assigned a name so far. */
  private assigns = false;

  /**
   * The lexer must have its source already, because the token reader asks for the first token at
   * once.
   */
  constructor(lexer: ScriptLexer) {
    this.tokens = new TokenReader(lexer);
  }

  parseProgram(): ProgramNode {
    const start = this.position();
    const statements: SyntaxNode[] = [];
    // Only line ends are skipped here, so a lone `;` is no empty program: the statement rule skips
    // it and then refuses the end of the text.
    this.tokens.skip('eol');
    while (!this.tokens.is('eof')) {
      statements.push(this.parseStatement());
      this.tokens.skip('eol', 'semi');
    }
    return { kind: 'program', ...start, statements };
  }

  private parseStatement(): SyntaxNode {
    this.tokens.skip('eol', 'semi');
    const rule = ScriptParser.statements.get(this.tokens.current.kind);
    // These rules return without the check for a statement's end below; within a block,
    // `parseBlock` checks it for them.
    if (rule) return rule(this);
    const expression = this.parseExpression();
    // The end is only looked at, not taken. A closing brace is not among the ends, so `{ b = 1; }`
    // needs its semicolon as a block.
    if (!this.tokens.is('semi', 'eol', 'eof')) this.tokens.refuse();
    return expression;
  }

  private parseReturn(): ReturnNode {
    const { line, column } = this.tokens.take();
    // Only a line end or a semicolon makes a return without a value; before anything else an
    // expression is required.
    const value = this.tokens.is('eol', 'semi') ? null : this.parseExpression();
    return { kind: 'return', line, column, value };
  }

  /** "break" and "continue" mean something within a loop only. */
  private parseJump(): SyntaxNode {
    // Checked before the token is taken, so that the error names the jump itself.
    if (this.openLoops === 0) this.tokens.refuse();
    const { kind, line, column } = this.tokens.take();
    return { kind: kind === 'BREAK' ? 'break' : 'continue', line, column };
  }

  private parseWhile(collects: boolean): WhileNode {
    const { line, column } = this.tokens.take();
    // Raised before the condition, so the count covers condition and body. It must come down again
    // afterwards, or a later jump outside the loop would pass.
    this.openLoops++;
    const condition = this.parseExpression();
    const body = this.parseBody();
    this.openLoops--;
    return { kind: 'while', line, column, condition, body, collects };
  }

  private parseFor(collects: boolean): ForRangeNode | ForEachNode {
    const start = this.tokens.take();
    this.openLoops++;
    // What is read here chooses the loop: `i = 1` is an assignment and leads to a range, `x` or
    // `(k, v)` to a loop over items. The expression stops by itself at `till` or `in`, which are
    // no operators.
    const target = this.tokens.is('lparen') ? this.parsePairTarget() : this.parseExpression();
    const loop =
      target.kind === 'assign'
        ? this.parseForRange(start, target, collects)
        : this.parseForEach(start, target, collects);
    this.openLoops--;
    return loop;
  }

  private parsePairTarget(): PairTarget {
    const { line, column } = this.tokens.expect('lparen');
    const first = this.parseIdentifier();
    this.tokens.expect('comma');
    const second = this.parseIdentifier();
    this.tokens.expect('rparen');
    return { kind: 'pair', line, column, first, second };
  }

  private parseForEach({ line, column }: Position, target: SyntaxNode, collects: boolean): ForEachNode {
    this.tokens.expect('IN');
    const iterable = this.parseExpression();
    // The body is parsed while the object is built, which works because the iterable has been read
    // by then.
    return { kind: 'forEach', line, column, target, iterable, body: this.parseBody(), collects };
  }

  private parseForRange({ line, column }: Position, start: AssignNode, collects: boolean): ForRangeNode {
    this.tokens.expect('TILL');
    const end = this.parseExpression();
    // The direction is noted before its token is taken and is `up` if none is written. It must
    // stand before `with`.
    const direction = this.tokens.is('down') ? 'down' : 'up';
    if (this.tokens.is('up', 'down')) this.tokens.take();
    const step: SyntaxNode = this.tokens.accept('WITH')
      ? this.parseExpression()
      : { kind: 'literal', line, column, value: 1 };
    const body = this.parseBody();
    return { kind: 'forRange', line, column, start, end, step, direction, body, collects };
  }

  /**
   * A brace here always opens a block, never a map.
   */
  private parseBody(): SyntaxNode {
    return this.tokens.is('lbrace') ? this.parseBlock() : this.parseExpression();
  }

  private parseBlock(): BlockNode {
    const { line, column } = this.tokens.expect('lbrace');
    // The flag belongs to the innermost block, so the outer value is put aside and restored at the
    // end; otherwise an inner assignment would count for the outer block.
    const outerAssigns = this.assigns;
    this.assigns = false;
    const statements: SyntaxNode[] = [];
    this.tokens.skip('eol');
    while (!this.tokens.is('rbrace')) {
      statements.push(this.parseStatement());
      // The end of the text passes here, but the next round's statement refuses it.
      if (!this.tokens.is('rbrace', 'eol', 'semi', 'eof')) this.tokens.refuse();
      this.tokens.skip('eol', 'semi');
    }
    this.tokens.expect('rbrace');
    // Stored scripts may carry a surplus brace right after a block's own.
    this.tokens.accept('rbrace');
    const { assigns } = this;
    this.assigns = outerAssigns;
    return { kind: 'block', line, column, statements, assigns };
  }

  /** The three logical operators share one level below all others and group to the right. */
  private parseExpression(): SyntaxNode {
    const start = this.position();
    let left = this.parseBinary(0, this.parsePostfix());
    while (this.tokens.is('and', 'or', 'nullity')) {
      const operator = this.tokens.take();
      // The right side is a whole expression, assignments included: `a && b = 1` assigns to `b`,
      // and `a || b && c` keeps `b && c` together.
      left = { kind: 'logical', ...start, left, operator, right: this.parseExpression() };
    }
    if (!this.tokens.is('equal')) return left;
    if (left.kind !== 'identifier' && left.kind !== 'index') throw new ScriptError('Unexpected token');
    this.tokens.take();
    // Only names count; `a[0] = 1` leaves the flag alone.
    if (left.kind === 'identifier') this.assigns = true;
    return { kind: 'assign', ...start, target: left, value: this.parseExpression() };
  }

  /** Goes on from a left side with all operators that bind at least as strongly as asked. */
  private parseBinary(weakest: number, leftSide: SyntaxNode): SyntaxNode {
    const { line, column } = leftSide;
    let left = leftSide;
    while (this.precedence() >= weakest) {
      const precedence = this.precedence();
      const operator = this.tokens.take();
      let right = this.parsePostfix();
      // In `2 + 3 * 4` the `*` (40) beats the `+` (20), so the 3 goes on at level 21 and becomes
      // `3 * 4`. In `1 - 2 - 3` the second minus is not stronger, so `1 - 2` is closed first and
      // becomes the left side.
      if (this.precedence() > precedence) right = this.parseBinary(precedence + 1, right);
      left = { kind: 'binary', line, column, left, operator, right };
    }
    return left;
  }

  private precedence(): number {
    return PRECEDENCES.get(this.tokens.current.kind) ?? -1;
  }

  private parsePostfix(): SyntaxNode {
    const start = this.position();
    let node = this.parsePrimary();
    // All calls come before all indexes: `f(x)[1]` is read, but in `a[0](x)` the parenthesis is
    // left over and refused.
    while (this.tokens.accept('lparen')) {
      const args = this.parseItems('rparen');
      this.tokens.expect('rparen');
      // Only a name can be called. The check follows the arguments, so for `f(x)(y)` the error
      // names the token after the last parenthesis.
      if (node.kind !== 'identifier') this.tokens.refuse();
      node = { kind: 'call', ...start, callee: node, arguments: args };
    }
    while (this.tokens.accept('lbracket')) {
      const index = this.parseExpression();
      this.tokens.expect('rbracket');
      node = { kind: 'index', ...start, target: node, index };
    }
    return node;
  }

  /** A call's arguments or a list's items; a list may end with a comma. */
  private parseItems(closing: TokenKind): SyntaxNode[] {
    const items: SyntaxNode[] = [];
    this.tokens.skip('eol');
    if (this.tokens.is(closing)) return items;
    do {
      this.tokens.skip('eol');
      // Only a square bracket may follow a comma, so `[1, 2, ]` passes while `f(1, )` is refused.
      // The closing token is left to the caller.
      if (items.length > 0 && this.tokens.is('rbracket')) break;
      items.push(this.parseExpression());
      this.tokens.skip('eol');
    } while (this.tokens.accept('comma'));
    return items;
  }

  private parsePrimary(): SyntaxNode {
    const rule = ScriptParser.primaries.get(this.tokens.current.kind);
    return rule ? rule(this) : this.parseIdentifier();
  }

  private parseIdentifier(): IdentifierNode {
    const { lexeme, line, column } = this.tokens.expect('id');
    return { kind: 'identifier', line, column, name: lexeme as string };
  }

  private parseLiteral(): SyntaxNode {
    const { lexeme, line, column } = this.tokens.take();
    return { kind: 'literal', line, column, value: lexeme };
  }

  /**
   * The operand is a postfix expression, so `-a[0]` negates the element, and `!a == b` compares
   * `!a` with `b`.
   */
  private parseUnary(): SyntaxNode {
    const operator = this.tokens.take();
    const { line, column } = operator;
    return { kind: 'unary', line, column, operator, operand: this.parsePostfix() };
  }

  /**
   * Parentheses leave no node of their own; the inner expression is returned with its own
   * position.
   */
  private parseGroup(): SyntaxNode {
    this.tokens.expect('lparen');
    const expression = this.parseExpression();
    this.tokens.expect('rparen');
    return expression;
  }

  private parseList(): ListNode {
    const { line, column } = this.tokens.expect('lbracket');
    const items = this.parseItems('rbracket');
    this.tokens.expect('rbracket');
    return { kind: 'list', line, column, items };
  }

  private parseMap(): MapNode {
    const { line, column } = this.tokens.expect('lbrace');
    const entries: MapEntryNode[] = [];
    this.tokens.skip('eol');
    while (!this.tokens.is('rbrace')) {
      entries.push(this.parseMapEntry());
      this.tokens.skip('eol');
      // Without a comma the map must close. After one, the loop's condition allows the brace at
      // once, so a trailing comma is fine.
      if (!this.tokens.accept('comma')) break;
      this.tokens.skip('eol');
    }
    this.tokens.expect('rbrace');
    return { kind: 'map', line, column, entries };
  }

  private parseMapEntry(): MapEntryNode {
    const start = this.position();
    const key = this.parseMapKey();
    this.tokens.expect('colon');
    return { kind: 'mapEntry', ...start, key, value: this.parseExpression() };
  }

  /** A bare name stands for its own text; only a key in brackets is computed. */
  private parseMapKey(): SyntaxNode {
    // For a name the literal's value is the lexeme, the name itself. Keywords and numbers are no
    // such keys, so `{ 5: 1 }` is refused.
    if (this.tokens.is('id', 'stringConst')) return this.parseLiteral();
    if (!this.tokens.accept('lbracket')) {
      throw new ScriptError(`Unexpected token ${tokenText(this.tokens.current)}`);
    }
    const key = this.parseExpression();
    this.tokens.expect('rbracket');
    return key;
  }

  /** "else" must follow on the same line: a line end closes the "if". */
  private parseIf(): IfNode {
    const { line, column } = this.tokens.take();
    // An opening parenthesis holds the whole condition, so `if (a) && b { }` is refused, although
    // a `while` reads the same condition to its end.
    const condition = this.tokens.is('lparen') ? this.parseGroup() : this.parseExpression();
    const then = this.parseBody();
    const otherwise = this.tokens.accept('ELSE') ? this.parseElse() : null;
    return { kind: 'if', line, column, condition, then, otherwise };
  }

  private parseElse(): SyntaxNode {
    // An `else if` becomes an `if` node within the `otherwise` of the first.
    return this.tokens.is('IF') ? this.parseIf() : this.parseBody();
  }

  private position(): Position {
    const { line, column }: ScriptToken = this.tokens.current;
    // Only the place is copied: nodes spread it after their own `kind`, which a whole token would
    // overwrite.
    return { line, column };
  }
}
