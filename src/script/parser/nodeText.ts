/*
 * Puts syntax nodes into short words by looking up a writer for the node's kind and calling itself
 * for the parts. Calls, maps and lists are cut short, so their contents are not walked.
 */
import { tokenText } from '../lexer/ScriptToken';
import { textOf } from '../values/textOf';
import type { BinaryNode, LogicalNode, NodeKind, NodeOf, SyntaxNode } from './SyntaxNode';

const operation = ({ left, operator, right }: BinaryNode | LogicalNode) =>
  `${nodeText(left)} ${tokenText(operator)} ${nodeText(right)}`;

/**
 * Kinds without a writer, such as loops, appear as their bare kind.
 */
const writers: { [Kind in NodeKind]?: (node: NodeOf<Kind>) => string } = {
  identifier: (node) => node.name,
  literal: (node) => textOf(node.value),
  block: (node) => `{\n${node.statements.map(nodeText).join('\n')}}`,
  assign: (node) => `${nodeText(node.target)} = ${nodeText(node.value)}`,
  call: (node) => `${nodeText(node.callee)}(...${node.arguments.length})`,
  binary: operation,
  logical: operation,
  if: ({ condition, then, otherwise }) =>
    `if ${nodeText(condition)} ${nodeText(then)} ${otherwise ? `else ${nodeText(otherwise)} ` : ''}`,
  index: (node) => `${nodeText(node.target)}[${nodeText(node.index)}]`,
  map: () => '{...}',
  list: () => '[...]',
};

/** A short text of a syntax node, for diagnostics. */
export function nodeText(node: SyntaxNode): string {
  // The compiler cannot link a kind to its own writer here; the table's type guarantees the match.
  const write = writers[node.kind] as ((node: SyntaxNode) => string) | undefined;
  return write?.(node) ?? node.kind;
}
