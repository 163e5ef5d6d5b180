import type { SyntaxNode } from '../parser/SyntaxNode';
import { asynchronousBudget, budgetAtOnce } from '../RunBudget';
import { compileOnce } from './compile';
import { evaluateAsync } from './evaluateAsync';
import type { AsyncScriptInterpreter, Interpreter, ScriptInterpreter } from './Interpreter';
import { Scope } from './Scope';

/** A node's value among the interpreter's variables: at once, or as a promise from an asynchronous one. */
export function visitNode(interpreter: AsyncScriptInterpreter, node: SyntaxNode): Promise<unknown>;
export function visitNode(interpreter: ScriptInterpreter, node: SyntaxNode): unknown;
export function visitNode(interpreter: Interpreter, node: SyntaxNode): unknown {
  if (!interpreter.isAsync) return visitNow(interpreter, node);
  const budget = asynchronousBudget();
  return budget.run(() => evaluateAsync(node, new Scope(interpreter, budget)), undefined);
}

function visitNow(interpreter: ScriptInterpreter, node: SyntaxNode): unknown {
  const { names, evaluate } = compileOnce(node);
  const globals = names.map((name) => interpreter.variables.named(name));
  const budget = budgetAtOnce();
  return budget.run(evaluate, new Scope(interpreter, budget, globals));
}

/** The nodes' values in order. */
export function evaluateNodeList(
  interpreter: AsyncScriptInterpreter,
  nodes: SyntaxNode[],
): Promise<unknown[]>;
export function evaluateNodeList(interpreter: ScriptInterpreter, nodes: SyntaxNode[]): unknown[];
export function evaluateNodeList(interpreter: Interpreter, nodes: SyntaxNode[]): unknown {
  if (interpreter.isAsync) return Promise.all(nodes.map((node) => visitNode(interpreter, node)));
  return nodes.map((node) => visitNode(interpreter, node));
}
