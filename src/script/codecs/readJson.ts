import { ScriptError } from '../ScriptError';
import { parseNumber } from '../values/parseNumber';

const TOKEN =
  /[ \t\n\r]*(?:([[\]{},:]|true|false|null|"[^"\\]*(?:\\.[^"\\]*)*"|-?(?:0|[1-9]\d*)(?:\.\d+)?(?:[eE][+-]?\d+)?)|$)/y;

const CONSTANTS = new Map<string, unknown>([
  ['true', true],
  ['false', false],
  ['null', null],
]);

/**
 * Decodes JSON into a script's values. `JSON.parse` would merge 1 with 1.0, round long ids and put number-like
 * keys first. Each text in it, however it was written, passes `clean`.
 */
export function readJson(text: string, clean = (text: string) => text): unknown {
  const reader = new JsonReader(text, clean);
  const value = reader.readValue();
  reader.expect('');
  return value;
}

class JsonReader {
  private offset = 0;
  private token = '';

  constructor(
    private readonly text: string,
    private readonly clean: (text: string) => string,
  ) {
    this.advance();
  }

  readValue(): unknown {
    const token = this.token;
    this.advance();
    if (token === '{') return this.readMap();
    if (token === '[') return this.readList();
    if (token.startsWith('"')) return this.clean(JSON.parse(token));
    return CONSTANTS.has(token) ? CONSTANTS.get(token) : (parseNumber(token) ?? this.refuse());
  }

  expect(token: string): void {
    if (this.token !== token) this.refuse();
    this.advance();
  }

  private readMap(): Map<string, unknown> {
    const map = new Map<string, unknown>();
    this.readParts('}', () => {
      if (!this.token.startsWith('"')) this.refuse();
      const key = this.readValue() as string;
      this.expect(':');
      map.set(key, this.readValue());
    });
    return map;
  }

  private readList(): unknown[] {
    const list: unknown[] = [];
    this.readParts(']', () => list.push(this.readValue()));
    return list;
  }

  private readParts(closing: string, readPart: () => void): void {
    if (this.token !== closing) {
      readPart();
      while (this.token === ',') {
        this.advance();
        readPart();
      }
    }
    this.expect(closing);
  }

  /** The token is empty at the end of the text. */
  private advance(): void {
    TOKEN.lastIndex = this.offset;
    const found = TOKEN.exec(this.text);
    if (!found) this.refuse();
    this.offset = TOKEN.lastIndex;
    this.token = found[1] ?? '';
  }

  private refuse(): never {
    throw new ScriptError(`Invalid JSON at ${this.offset}`);
  }
}
