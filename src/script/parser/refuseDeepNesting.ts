import { ScriptError } from '../ScriptError';
import type { ProgramNode, SyntaxNode } from './SyntaxNode';

const DEEPEST = 500;

/** The interpreters follow the tree by recursion, so a tree without bounds would exhaust the host's stack. */
export function refuseDeepNesting(program: ProgramNode): void {
  let level: SyntaxNode[] = [program];
  for (let depth = 0; level.length > 0; depth++) {
    if (depth > DEEPEST) throw new ScriptError('Script nested too deeply');
    level = level.flatMap(childrenOf);
  }
}

function childrenOf(node: SyntaxNode): SyntaxNode[] {
  if (node.kind === 'literal') return [];
  return Object.values(node).flat().filter(isNode);
}

function isNode(part: unknown): part is SyntaxNode {
  return typeof part === 'object' && part !== null && !('lexeme' in part);
}
