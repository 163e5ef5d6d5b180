import { ScriptLexer } from '../lexer/ScriptLexer';
import { ScriptError } from '../ScriptError';
import { refuseDeepNesting } from './refuseDeepNesting';
import { ScriptParser } from './ScriptParser';
import type { ProgramNode } from './SyntaxNode';

const parseCache = new Map<string, ProgramNode>();

/** The program that a text spells. Screens run the same scripts again and again, so each is parsed once. */
export function parseScriptCached(text: string, cache = true): ProgramNode {
  const known = cache ? parseCache.get(text) : undefined;
  if (known) return known;
  const program = parse(text);
  if (cache) parseCache.set(text, program);
  return program;
}

function parse(text: string): ProgramNode {
  const lexer = new ScriptLexer();
  try {
    lexer.setSource(text);
    const program = new ScriptParser(lexer).parseProgram();
    refuseDeepNesting(program);
    return program;
  } catch (error) {
    // The parser itself has run out of stack.
    throw error instanceof RangeError ? new ScriptError('Script nested too deeply') : error;
  }
}
