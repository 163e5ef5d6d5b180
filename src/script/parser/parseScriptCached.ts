import { ScriptLexer } from '../lexer/ScriptLexer';
import { ScriptError } from '../ScriptError';
import { scriptHost } from '../scriptHost';
import { refuseDeepNesting } from './refuseDeepNesting';
import { ScriptParser } from './ScriptParser';
import type { ProgramNode } from './SyntaxNode';

/** Far more than all screens' scripts together. But scripts run texts that they have made, and may make many. */
const MOST_CHARACTERS = 2_000_000;

const parseCache = new Map<string, ProgramNode>();
let cachedCharacters = 0;

/** The program that a text spells. Screens run the same scripts again and again, so each is parsed once. */
export function parseScriptCached(text: string, cache = true): ProgramNode {
  const known = cache ? parseCache.get(text) : undefined;
  if (known) return known;
  const program = parse(text);
  if (cache) remember(text, program);
  return program;
}

function remember(text: string, program: ProgramNode): void {
  cachedCharacters += text.length;
  if (cachedCharacters > MOST_CHARACTERS) {
    parseCache.clear();
    cachedCharacters = text.length;
  }
  parseCache.set(text, program);
}

function parse(text: string): ProgramNode {
  const lexer = new ScriptLexer();
  try {
    lexer.setSource(text);
    const program = new ScriptParser(lexer).parseProgram();
    refuseDeepNesting(program);
    scriptHost.critic?.read(text, program);
    return program;
  } catch (error) {
    scriptHost.critic?.refused(text, error);
    // The parser itself has run out of stack.
    throw error instanceof RangeError ? new ScriptError('Script nested too deeply') : error;
  }
}
