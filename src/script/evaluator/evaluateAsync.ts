import type { NodeKind, NodeOf, SyntaxNode } from '../parser/SyntaxNode';
import { refuseForOthers, StoppedScriptError } from '../RunBudget';
import { scriptHost } from '../scriptHost';
import { isTruthy } from '../values/isTruthy';
import { textOf } from '../values/textOf';
import { isContainer, readItem, writeItem } from './containers';
import { BREAK, CONTINUE, isSignal, returnSignal, signalAmong } from './FlowSignal';
import { LoopRounds } from './LoopRounds';
import { advance, counterOf, isWithin, itemsOf, targetOf } from './loops';
import { binaryOperators, unaryOperators } from './operators';
import type { Scope } from './Scope';

type Rules = { [Kind in NodeKind]: (node: NodeOf<Kind>, scope: Scope) => Promise<unknown> };

/**
 * The value of a node, once everything that its natives do is done. An error ends the run, except within a
 * call, which then gives null.
 */
export function evaluateAsync(node: SyntaxNode, scope: Scope): Promise<unknown> {
  const value = (rules[node.kind] as (node: SyntaxNode, scope: Scope) => Promise<unknown>)(node, scope);
  const { critic } = scriptHost;
  // Beside the run, which must not become slower by it.
  if (critic) value.catch((error) => critic.failed(node, error));
  return value;
}

/** Starts all of them in order, then waits for them together. */
function evaluateAllAsync(nodes: readonly SyntaxNode[], scope: Scope): Promise<unknown[]> {
  return Promise.all(nodes.map((node) => evaluateAsync(node, scope)));
}

// Every rule is an async function, so that none throws before its promise exists.
const rules: Rules = {
  async program(node, scope) {
    const value = await evaluateSequence(node.statements, scope);
    return isSignal(value) ? value.value : value;
  },

  async block(node, scope) {
    return evaluateSequence(node.statements, node.assigns ? scope.open() : scope);
  },

  async identifier(node, scope) {
    return scope.lookup(scope.interpreter.variables.named(node.name), node);
  },

  async literal(node) {
    return node.value;
  },

  async assign({ target, value: valueNode }, scope) {
    if (target.kind === 'identifier') {
      const value = await evaluateAsync(valueNode, scope);
      if (!isSignal(value)) scope.assign(scope.interpreter.variables.named(target.name), value);
      return value;
    }
    const container = await evaluateAsync(target.target, scope);
    const value = await evaluateAsync(valueNode, scope);
    const index = await evaluateAsync(target.index, scope);
    if (isContainer(container) && !isSignal(value)) writeItem(container, index, value);
    return value;
  },

  async call(node, scope) {
    const { interpreter, budget } = scope;
    try {
      const args = await evaluateAllAsync(node.arguments, scope);
      const signal = signalAmong(args);
      const native = interpreter.natives.get(node.callee.name);
      if (!signal && !native) scriptHost.critic?.failed(node);
      if (signal || !native) return signal;
      const value = await budget.call(native, args, scope);
      refuseForOthers(scope);
      return value ?? null;
    } catch (error) {
      // It may have failed for that very reason.
      refuseForOthers(scope);
      return budget.absorb(error, node);
    }
  },

  async unary(node, scope) {
    const operand = await evaluateAsync(node.operand, scope);
    return unaryOperators.get(node.operator.kind)!(operand);
  },

  async binary(node, scope) {
    const left = await evaluateAsync(node.left, scope);
    const right = await evaluateAsync(node.right, scope);
    const value = binaryOperators.get(node.operator.kind)!(left, right);
    return scope.budget.countJoined(value, left, right);
  },

  async logical({ left, operator, right }, scope) {
    const value = await evaluateAsync(left, scope);
    if (operator.kind === 'nullity') return value ?? evaluateAsync(right, scope);
    const decides = operator.kind === 'or';
    return isTruthy(value) === decides ? decides : isTruthy(await evaluateAsync(right, scope));
  },

  async if(node, scope) {
    if (isTruthy(await evaluateAsync(node.condition, scope))) return evaluateAsync(node.then, scope);
    return node.otherwise ? evaluateAsync(node.otherwise, scope) : null;
  },

  async index(node, scope) {
    const container = await evaluateAsync(node.target, scope);
    return isContainer(container) ? readItem(container, await evaluateAsync(node.index, scope)) : null;
  },

  async map(node, scope) {
    const map = new Map<string, unknown>();
    for (const { key, value } of node.entries) {
      map.set(textOf(await evaluateAsync(key, scope)), await evaluateAsync(value, scope));
    }
    return signalAmong(map.values()) ?? map;
  },

  mapEntry: async () => null,

  async list(node, scope) {
    const items = await evaluateAllAsync(node.items, scope);
    scope.budget.countRounds(items.length);
    return signalAmong(items) ?? items;
  },

  async while(node, scope) {
    const rounds = new LoopRounds(scope.budget, node.collects);
    while (isTruthy(await evaluateAsync(node.condition, scope))) {
      if (!rounds.take(await evaluateAsync(node.body, scope))) break;
      refuseAfterEnd(scope);
    }
    return rounds.result;
  },

  async forRange(node, outer) {
    const { direction } = node;
    const scope = outer.open();
    const counter = counterOf(node, scope);
    const rounds = new LoopRounds(scope.budget, node.collects);
    const first = await evaluateAsync(node.start.value, scope);
    if (isSignal(first)) return first;
    scope.assign(counter, first);
    while (isWithin(await evaluateAsync(node.end, scope), scope.lookup(counter), direction)) {
      if (!rounds.take(await evaluateAsync(node.body, scope))) break;
      refuseAfterEnd(scope);
      const step = await evaluateAsync(node.step, scope);
      scope.assign(counter, advance(step, scope.lookup(counter), direction));
    }
    return rounds.result;
  },

  async forEach(node, outer) {
    const items = itemsOf(await evaluateAsync(node.iterable, outer));
    const scope = outer.open();
    const bind = targetOf(node.target, scope);
    const rounds = new LoopRounds(scope.budget, node.collects);
    for (const item of items) {
      bind(item);
      if (!rounds.take(await evaluateAsync(node.body, scope))) break;
      refuseAfterEnd(scope);
    }
    return rounds.result;
  },

  pair: async () => null,
  break: async () => BREAK,
  continue: async () => CONTINUE,

  async return(node, scope) {
    return returnSignal(node.value ? await evaluateAsync(node.value, scope) : null);
  },
};

/**
 * What asks the back end again and again must not go on once the customer has left its page. Only loops look: a script
 * may have something left to do.
 */
function refuseAfterEnd({ interpreter, budget }: Scope): void {
  if (interpreter.life.isOver && (budget.isOver?.() ?? true)) throw new StoppedScriptError();
}

async function evaluateSequence(nodes: readonly SyntaxNode[], scope: Scope): Promise<unknown> {
  scope.budget.countStatements(nodes.length);
  let value: unknown = null;
  for (const node of nodes) {
    value = await evaluateAsync(node, scope);
    if (isSignal(value)) return value;
  }
  return value;
}
