/*
 * Cuts script text into tokens on demand: each request skips blanks and comments, then picks a
 * reader by the next character and falls back to the operators. The readers share the offset,
 * line, line start and keyword language, and move the first three forward as they consume text. A
 * source must be set before tokens are asked for, since that resets this state and consumes an
 * optional language header, which decides what words count as keywords.
 */
import { real } from '../values/numbers';
import { englishKeywords, type KeywordLanguage, keywordLanguages } from './keywordLanguages';
import { readEscape } from './readEscape';
import { readInteger } from './readInteger';
import { type Position, raiseInvalidToken, type ScriptToken, type TokenKind } from './ScriptToken';

const ENGLISH = keywordLanguages[0] as KeywordLanguage;

const OPERATORS = new Map<string, TokenKind>([
  ['!=', 'notEq'],
  ['!', 'not'],
  ['%', 'mod'],
  ['&&', 'and'],
  ['||', 'or'],
  ['??', 'nullity'],
  ['(', 'lparen'],
  [')', 'rparen'],
  ['*', 'mult'],
  ['+', 'plus'],
  [',', 'comma'],
  ['-', 'minus'],
  ['/', 'div'],
  [':', 'colon'],
  [';', 'semi'],
  ['<=', 'lessEq'],
  ['<', 'less'],
  ['==', 'eqeq'],
  ['=', 'equal'],
  ['>=', 'greatEq'],
  ['>', 'great'],
  ['[', 'lbracket'],
  [']', 'rbracket'],
  ['{', 'lbrace'],
  ['}', 'rbrace'],
]);

/**
 * The block form stands first, or `#*` would be read as a line comment. An unclosed block runs to
 * the end of the text; a line comment stops before its line end, which still becomes a token.
 */
const COMMENT = /#\*[\s\S]*?(?:\*#|$)|#[^\n\r\u2028\u2029]*/y;
/**
 * The prefixed forms stand first, or `0x1F` would be read as `0` and a word. A point without a
 * digit after it is left unread.
 */
const NUMBER = /0(?<radix>[bBoO])[0-9]*|0(?<hex>[xX])[0-9A-Fa-f]*|[0-9]+(?<fraction>\.[0-9]+)?/y;
const FRACTION = /\.[0-9]/y;
const WORD = /[$\w]+/y;

const LETTERS = 'abcdefghijklmnopqrstuvwxyz';

/**
 * The start lies before any skipped blanks; the readers of numbers, words and strings ignore it
 * and take their own position.
 */
type Reader = (lexer: ScriptLexer, start: Position) => ScriptToken;

/** Reads a script one token at a time. */
export class ScriptLexer {
  /** By a token's first character; whatever is not here is an operator. */
  private static readonly readers = new Map<string, Reader>([
    ...sameReader('\n\r\u2028\u2029', (lexer, start) => lexer.readLineEnd(start)),
    ...sameReader('0123456789', (lexer) => lexer.readNumber()),
    ...sameReader(`$_${LETTERS}${LETTERS.toUpperCase()}`, (lexer) => lexer.readWord()),
    ...sameReader('"\'', (lexer) => lexer.readString()),
  ]);

  private text = '';
  private offset = 0;
  private line = 1;
  private lineStart = 0;
  private language = ENGLISH;

  setSource(text: string): void {
    this.text = text;
    this.rewind();
    this.detectKeywordLanguage();
  }

  /** Line ends, operators and the end of the text stand where the blanks before them begin. */
  nextToken(): ScriptToken {
    const start = this.position();
    this.skipBlanks();
    if (this.offset >= this.text.length) return { kind: 'eof', lexeme: '', ...start };
    const read = ScriptLexer.readers.get(this.text.charAt(this.offset));
    return read ? read(this, start) : this.readOperator(start);
  }

  /** A script may open with the language of its keywords: `<fr>`. */
  private detectKeywordLanguage(): void {
    const opening = this.nextToken();
    if (opening.kind !== 'less') {
      // The token just read belongs to the script itself, so it has to be read again.
      this.rewind();
      return;
    }
    const code = this.nextToken();
    if (code.kind !== 'id') raiseInvalidToken(opening);
    const closing = this.nextToken();
    if (closing.kind !== 'great') raiseInvalidToken(closing);
    // An unknown code leaves the script with English keywords.
    this.language = keywordLanguages.find((language) => language.code === code.lexeme) ?? ENGLISH;
  }

  private rewind(): void {
    this.offset = 0;
    this.line = 1;
    this.lineStart = 0;
    this.language = ENGLISH;
  }

  private position(): Position {
    return { line: this.line, column: this.offset - this.lineStart + 1 };
  }

  private skipBlanks(): void {
    for (;;) {
      const character = this.text.charAt(this.offset);
      if (character === ' ' || character === '\t') this.offset++;
      else if (character === '#') this.match(COMMENT);
      else return;
    }
  }

  /** Consumes what the pattern finds at the current offset. */
  private match(pattern: RegExp): RegExpExecArray | null {
    // The patterns are sticky and shared by all lexers, so the place to match at must be set
    // before each use.
    pattern.lastIndex = this.offset;
    const found = pattern.exec(this.text);
    if (found) this.offset += found[0].length;
    return found;
  }

  private readLineEnd(start: Position): ScriptToken {
    this.offset++;
    this.line++;
    // Set only after the offset has moved past the line end, so that the next line counts its
    // columns from 1.
    this.lineStart = this.offset;
    return { kind: 'eol', lexeme: '\n', ...start };
  }

  private readNumber(): ScriptToken {
    const start = this.position();
    const found = this.match(NUMBER)!;
    const { radix, hex, fraction } = found.groups!;
    const prefix = radix ?? hex;
    // `0x1.5` matches as `0x1`, then `.5` is found behind it, and the error names the prefix
    // letter `x`.
    if (prefix && this.match(FRACTION)) raiseInvalidToken({ kind: 'id', lexeme: prefix, ...start });
    const lexeme = fraction ? real(Number(found[0])) : readInteger(found[0]);
    return { kind: 'numberConst', lexeme, ...start };
  }

  private readWord(): ScriptToken {
    const start = this.position();
    const word = this.match(WORD)![0];
    // Two steps lead to a keyword: with French chosen, `si` gives `if`, which gives the `IF`
    // token, while `if` itself is a plain name.
    const keyword = englishKeywords.get(this.language.keywords.get(word) ?? '');
    return { ...(keyword ?? { kind: 'id', lexeme: word }), ...start };
  }

  /** A text that is still open at the end of the script ends there. */
  private readString(): ScriptToken {
    const quote = this.text.charAt(this.offset++);
    // Taken behind the opening quote, so a text at the very start of a line has column 2.
    const start = this.position();
    let lexeme = '';
    while (this.offset < this.text.length && this.text.charAt(this.offset) !== quote) {
      const character = this.text.charAt(this.offset);
      const piece = character === '\\' ? readEscape(this.text, this.offset) : { value: character, length: 1 };
      lexeme += piece.value;
      this.offset += piece.length;
    }
    // Without a closing quote this goes past the end of the text, which is why `nextToken`
    // compares with `>=`.
    this.offset++;
    return { kind: 'stringConst', lexeme, ...start };
  }

  private readOperator(start: Position): ScriptToken {
    // Two characters are tried first, or `<=` would fall apart into `<` and `=`.
    for (const length of [2, 1]) {
      const lexeme = this.text.slice(this.offset, this.offset + length);
      const kind = OPERATORS.get(lexeme);
      if (kind) {
        this.offset += lexeme.length;
        return { kind, lexeme, ...start };
      }
    }
    // The offset stays where it is, so reading on would meet the same character again.
    return { kind: 'invalid', lexeme: this.text.charAt(this.offset), ...start };
  }
}

function sameReader(characters: string, read: Reader): [string, Reader][] {
  return Array.from(characters, (character) => [character, read]);
}
