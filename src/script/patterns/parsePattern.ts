import { ScriptError } from '../ScriptError';
import {
  type CharacterTest,
  character,
  edge,
  either,
  group,
  inOrder,
  look,
  type Part,
  type Repetition,
  reference,
  repeat,
  repeatCharacter,
} from './parts';
import type { Step } from './Search';

const TOKENS = new RegExp(
  [
    String.raw`(?<open>\((?:\?(?:[:=!]|<[=!]|<(?<name>[^>]+)>))?)`,
    String.raw`(?<repeat>(?:[*+?]|\{(?<least>\d+)(?<range>,(?<most>\d*))?\})\??)`,
    String.raw`(?<edge>[$^]|\\[bB])`,
    String.raw`\\(?:(?<number>[1-9]\d*)|k<(?<reference>[^>]+)>)`,
    String.raw`(?<character>\[(?:\\.|[^\]\\])*\]|\\(?:u[\da-fA-F]{4}|x[\da-fA-F]{2}|c[a-zA-Z]|[0-7]+|.)|[^|)])`,
    '[|)]',
  ].join('|'),
  'gs',
);

const isWordAt = (text: string, position: number) => /\w/.test(text.charAt(position));
const isWordEdge = (text: string, position: number) =>
  isWordAt(text, position - 1) !== isWordAt(text, position);

const EDGES = new Map<string, (text: string, position: number) => boolean>([
  ['^', (_, position) => position === 0],
  ['$', (text, position) => position === text.length],
  [String.raw`\b`, isWordEdge],
  [String.raw`\B`, (text, position) => !isWordEdge(text, position)],
]);

interface Token {
  readonly text: string;
  readonly parts: Partial<Record<string, string>>;
}

interface Pattern {
  readonly steps: readonly Step[];
  /** With the whole match as the first. */
  readonly groupCount: number;
}

/** Reads a regular expression, which has to be a valid one. */
export function parsePattern(source: string): Pattern {
  const tokens = Array.from(source.matchAll(TOKENS), ({ 0: text, groups = {} }) => ({ text, parts: groups }));
  return new PatternParser(tokens).parse();
}

class PatternParser {
  private next = 0;
  private groupCount = 1;
  private readonly names: (string | undefined)[];
  /** The next free place among a search's notes; the first ones hold the groups. */
  private place: number;

  constructor(private readonly tokens: Token[]) {
    this.names = [undefined, ...tokens.filter(isGroup).map(({ parts }) => parts.name)];
    this.place = 2 * this.names.length;
  }

  parse(): Pattern {
    const steps: Step[] = [];
    group(0, this.place++, this.parseOptions())(steps);
    if (this.next < this.tokens.length) throw new ScriptError('Unexpected end of a group');
    return { steps, groupCount: this.groupCount };
  }

  private parseOptions(): Part {
    const options = [this.parseSequence()];
    while (this.accept('|')) options.push(this.parseSequence());
    return options.length === 1 ? options[0]! : either(options);
  }

  private parseSequence(): Part {
    const parts: Part[] = [];
    while (this.next < this.tokens.length && !['|', ')'].includes(this.tokens[this.next]!.text)) {
      parts.push(this.parseRepeated());
    }
    return inOrder(parts);
  }

  private parseRepeated(): Part {
    const token = this.tokens[this.next++]!;
    const from = this.groupCount;
    const fits = token.parts.character && characterTest(token.parts.character);
    const content = fits ? character(fits) : this.parsePart(token);
    const repetition = repetitionOf(this.tokens[this.next]);
    if (!repetition) return content;
    this.next++;
    if (fits) return repeatCharacter(fits, this.place++, repetition);
    const places = { rounds: this.place++, start: this.place++ };
    return repeat(content, repetition, { from, to: this.groupCount }, places);
  }

  private parsePart(token: Token): Part {
    const { open, edge: edgeText, number, reference: name } = token.parts;
    if (open) return this.parseGroup(token);
    if (edgeText) return edge(EDGES.get(edgeText)!);
    if (name) return reference(this.names.indexOf(name));
    if (!number) throw new ScriptError('Nothing to repeat');
    return Number(number) < this.names.length
      ? reference(Number(number))
      : character(characterTest(token.text));
  }

  private parseGroup(token: Token): Part {
    const index = isGroup(token) ? this.groupCount++ : null;
    const content = this.parseOptions();
    if (!this.accept(')')) throw new ScriptError('Group without end');
    if (index !== null) return group(index, this.place++, content);
    if (token.text === '(?:') return content;
    return look(content, this.place++, token.text.includes('<'), token.text.endsWith('='));
  }

  private accept(text: string): boolean {
    const isThere = this.tokens[this.next]?.text === text;
    if (isThere) this.next++;
    return isThere;
  }
}

/** Whether the token opens a group that is remembered. */
function isGroup({ text, parts }: Token): boolean {
  return text === '(' || parts.name !== undefined;
}

/** What one character may be, sets and escapes included, is left to the browser. */
function characterTest(source: string): CharacterTest {
  if (source.length === 1 && source !== '.') return (character) => character === source;
  const expression = new RegExp(`^${source}$`);
  return (character) => expression.test(character);
}

function repetitionOf(token: Token | undefined): Repetition | null {
  if (!token?.parts.repeat) return null;
  const { least, range, most } = token.parts;
  const isLazy = token.text.length > 1 && token.text.endsWith('?');
  if (least) return { least: Number(least), most: range ? Number(most || Infinity) : Number(least), isLazy };
  return {
    least: token.text.startsWith('+') ? 1 : 0,
    most: token.text.startsWith('?') ? 1 : Infinity,
    isLazy,
  };
}
