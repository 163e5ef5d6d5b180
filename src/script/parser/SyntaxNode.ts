/*
 * Describes the tree that the parser builds and that diagnostics put into words. Every node
 * carries its place and a literal `kind`, and a check of that kind narrows the union at the end to
 * one shape. All fields are read-only, which suits programs that the cache hands out again and
 * again.
 */
import type { Position, ScriptToken } from '../lexer/ScriptToken';

interface Node<Kind extends string> extends Position {
  readonly kind: Kind;
}

export interface ProgramNode extends Node<'program'> {
  readonly statements: readonly SyntaxNode[];
}

export interface BlockNode extends Node<'block'> {
  readonly statements: readonly SyntaxNode[];
  /** Whether the block itself, not one within it, assigns a name. Otherwise it needs no scope of its own. */
  readonly assigns: boolean;
}

export interface IdentifierNode extends Node<'identifier'> {
  readonly name: string;
}

/**
 * The value is the token's lexeme, already converted by the lexer; a bare map key is a literal
 * too, holding its name.
 */
interface LiteralNode extends Node<'literal'> {
  readonly value: unknown;
}

/**
 * The parser refuses other targets, so `1 = 2` never becomes a node.
 */
export interface AssignNode extends Node<'assign'> {
  readonly target: IdentifierNode | IndexNode;
  readonly value: SyntaxNode;
}

/**
 * The callee is a plain name; the result of a call or an index cannot be called.
 */
export interface CallNode extends Node<'call'> {
  readonly callee: IdentifierNode;
  readonly arguments: readonly SyntaxNode[];
}

export interface BinaryNode extends Node<'binary'> {
  readonly left: SyntaxNode;
  readonly operator: ScriptToken;
  readonly right: SyntaxNode;
}

/**
 * Shaped like a binary node, but the right side takes in all that follows: for `a && b || c` it is
 * `b || c`.
 */
export interface LogicalNode extends Node<'logical'> {
  readonly left: SyntaxNode;
  readonly operator: ScriptToken;
  readonly right: SyntaxNode;
}

interface UnaryNode extends Node<'unary'> {
  readonly operator: ScriptToken;
  readonly operand: SyntaxNode;
}

export interface IfNode extends Node<'if'> {
  readonly condition: SyntaxNode;
  readonly then: SyntaxNode;
  /**
   * Null without an `else`; for `else if` it is another `if` node.
   */
  readonly otherwise: SyntaxNode | null;
}

interface IndexNode extends Node<'index'> {
  readonly target: SyntaxNode;
  readonly index: SyntaxNode;
}

export interface MapNode extends Node<'map'> {
  readonly entries: readonly MapEntryNode[];
}

/**
 * The key is a literal for a bare name or a string, and any expression if written in brackets.
 */
export interface MapEntryNode extends Node<'mapEntry'> {
  readonly key: SyntaxNode;
  readonly value: SyntaxNode;
}

export interface ListNode extends Node<'list'> {
  readonly items: readonly SyntaxNode[];
}

interface LoopNode<Kind extends string> extends Node<Kind> {
  readonly body: SyntaxNode;
  /** Written where an expression is expected, a loop gives the list of what its rounds gave. */
  readonly collects: boolean;
}

export interface WhileNode extends LoopNode<'while'> {
  readonly condition: SyntaxNode;
}

/**
 * For `for i = 1 till 10` the start is the whole assignment `i = 1`, which gives both the target
 * and the first value. The step is never missing: the parser puts in a literal 1.
 */
export interface ForRangeNode extends LoopNode<'forRange'> {
  readonly start: AssignNode;
  readonly end: SyntaxNode;
  readonly step: SyntaxNode;
  readonly direction: 'up' | 'down';
}

export interface ForEachNode extends LoopNode<'forEach'> {
  /**
   * A `PairTarget` for `(k, v)`, otherwise the expression before `in`.
   */
  readonly target: SyntaxNode;
  readonly iterable: SyntaxNode;
}

/** `(key, value)`, the two names that a loop gives to the two items of each pair. */
export interface PairTarget extends Node<'pair'> {
  readonly first: IdentifierNode;
  readonly second: IdentifierNode;
}

type BreakNode = Node<'break'>;
type ContinueNode = Node<'continue'>;

export interface ReturnNode extends Node<'return'> {
  /**
   * Null when a line end or semicolon follows `return` directly.
   */
  readonly value: SyntaxNode | null;
}

/**
 * A new node type must be listed here, or the two types below will not know its kind.
 */
export type SyntaxNode =
  | ProgramNode
  | BlockNode
  | IdentifierNode
  | LiteralNode
  | AssignNode
  | CallNode
  | BinaryNode
  | LogicalNode
  | UnaryNode
  | IfNode
  | IndexNode
  | MapNode
  | MapEntryNode
  | ListNode
  | WhileNode
  | ForRangeNode
  | ForEachNode
  | PairTarget
  | BreakNode
  | ContinueNode
  | ReturnNode;

export type NodeKind = SyntaxNode['kind'];
/**
 * Finds the shape by its kind: `NodeOf<'if'>` is `IfNode`.
 */
export type NodeOf<Kind extends NodeKind> = Extract<SyntaxNode, { kind: Kind }>;
